import QtQuick
import Velmina

// Which of several pages is shown.
Row {
    id: dots

    property int count: 0
    property int current: 0

    visible: count > 1
    spacing: 8
    Repeater {
        model: dots.count
        Rectangle {
            required property int index
            readonly property bool on: index === dots.current
            width: on ? 30 : 12
            height: 12
            radius: 6
            color: Theme.accent
            opacity: on ? 1 : .35
            Behavior on width { NumberAnimation { duration: Theme.motionDialogOut } }
        }
    }
}
