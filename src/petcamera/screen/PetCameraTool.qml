import QtQuick
import Velmina

// A round button over the room with its name below.
Pressable {
    id: tool

    property string label
    default property alias items: face.data

    width: 128
    height: 150
    Card {
        id: face
        x: 8
        width: 112
        height: 112
        radius: 56
        color: Theme.dark ? Theme.card : "#F7FFFFFF"
    }
    Rectangle {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 104
        width: name.implicitWidth + 26
        height: 36
        radius: 18
        color: Theme.dark ? Theme.card : "#F7FFFFFF"
        Label {
            id: name
            anchors.centerIn: parent
            text: tool.label
            font.pixelSize: 21
            font.weight: Font.Bold
        }
    }
}
