import QtQuick
import Velmina

// A longer text on a quiet ground.
Rectangle {
    property alias text: label.words

    width: parent.width
    height: label.implicitHeight + 44
    radius: Theme.radiusCard
    color: Theme.paper

    RichLabel {
        id: label
        x: 28
        y: 22
        width: parent.width - 56
        font.pixelSize: 25
    }
}
