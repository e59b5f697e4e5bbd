import QtQuick
import Velmina

// Round picture button with its name below, and what is new on its corner.
Pressable {
    id: button

    property string art
    property string label
    property alias count: badge.count
    property bool fresh: false

    width: 104
    height: 132

    Card {
        x: 4
        width: 96
        height: 96
        radius: 48
        color: Theme.dark ? Theme.card : "#F7FFFFFF"
        Art {
            anchors.centerIn: parent
            name: button.art
            width: 62
            height: 62
        }
    }
    Rectangle {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 90
        width: name.implicitWidth + 22
        height: 32
        radius: 16
        color: Theme.dark ? Theme.card : "#F7FFFFFF"
        Label {
            id: name
            anchors.centerIn: parent
            text: button.label
            font.pixelSize: Theme.typeTiny
            font.weight: Font.Bold
        }
    }
    Badge {
        id: badge
        x: 66
        y: -6
    }
    Art {
        visible: button.fresh
        x: 48
        y: -26
        width: 72
        height: 72
        name: "UI/ui_new"
    }
}
