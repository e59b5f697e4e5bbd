import QtQuick
import Velmina

// The ground of anything that she types into.
Rectangle {
    property bool active: false
    property bool wrong: false

    radius: Theme.radiusField
    color: Theme.paper
    border.width: active || wrong ? 4 : 3
    border.color: wrong ? Theme.danger : active ? Theme.accent : Theme.line
    Behavior on border.color { ColorAnimation { duration: Theme.motionTap } }
}
