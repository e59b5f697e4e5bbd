import QtQuick
import Velmina

// A round button over the camera's picture, with its name at its foot.
Pressable {
    id: tool

    property string art
    property alias label: name.text

    width: 132
    height: 140
    Card {
        x: 18
        width: 96
        height: 96
        radius: 48
        Art { anchors.centerIn: parent; width: 64; height: 64; name: tool.art }
    }
    Rectangle {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 88
        width: name.implicitWidth + 24
        height: 34
        radius: 17
        color: Theme.card
        Label {
            id: name
            anchors.centerIn: parent
            font.pixelSize: 21
            font.weight: Font.Black
        }
    }
}
