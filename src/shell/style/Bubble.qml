import QtQuick
import Velmina

// One line of talk. His side shows his face above the first of several.
Item {
    id: bubble

    property bool mine: false
    property string text
    property string time
    property string seen // what stands above the time when she wrote it and he has read it
    property bool face: true
    property real space: 470 // longest line
    default property alias items: body.data // instead of text; give the bubble's size then
    property alias bodyWidth: body.width
    property alias bodyHeight: body.height

    width: 750
    height: body.height + 12

    Art {
        visible: !bubble.mine && bubble.face
        x: 22
        width: 84
        height: 84
        name: "2DBoyfriendIcons/" + Theme.boy + (Theme.dark ? "_y" : "")
    }
    Rectangle {
        x: bubble.mine ? body.x + body.width - 34 : body.x - 8
        y: bubble.mine ? body.height - 38 : 22
        width: 40
        height: 34
        radius: 12
        rotation: bubble.mine ? 38 : -38
        color: body.color
    }
    Rectangle {
        id: body
        x: bubble.mine ? bubble.width - 32 - width : 122
        width: words.contentWidth + 56
        height: words.implicitHeight + 40
        radius: 36
        color: bubble.mine ? Theme.mine : Theme.his

        Label {
            id: words
            x: 28
            anchors.verticalCenter: parent.verticalCenter
            width: Math.min(implicitWidth, bubble.space)
            wrapMode: Text.Wrap
            text: Breaths.lay(bubble.text, bubble.space / font.pixelSize)
            font.pixelSize: 30
            font.weight: Font.Bold
            color: bubble.mine ? Theme.mineInk : Theme.hisInk
        }
    }
    Column {
        x: bubble.mine ? body.x - width - 12 : body.x + body.width + 12
        anchors.bottom: body.bottom

        Label {
            visible: bubble.mine && text
            anchors.right: parent.right
            text: bubble.seen
            font.pixelSize: Theme.typeTiny
            color: Theme.inkSoft
        }
        Label {
            anchors.right: parent.right
            text: bubble.time
            font.pixelSize: Theme.typeTiny
            color: Theme.inkSoft
        }
    }
}
