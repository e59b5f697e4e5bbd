import QtQuick
import Velmina

// A longer text on a quiet ground.
Rectangle {
    property alias text: words.text

    width: parent.width
    height: words.implicitHeight + 44
    radius: Theme.radiusCard
    color: Theme.paper

    Label {
        id: words
        x: 28
        y: 22
        width: parent.width - 56
        wrapMode: Text.Wrap
        lineHeight: 1.14
        font.pixelSize: 25
    }
}
