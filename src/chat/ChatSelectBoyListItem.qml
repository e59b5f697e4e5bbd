import QtQuick
import Velmina

// One room: his face and name, what was said last and when, and how much of it is new.
Pressable {
    id: item

    required property var row

    objectName: "room_" + row.boyId
    width: 750 - 2 * Theme.spaceEdge
    height: 168

    Card {
        anchors.fill: parent
        radius: 44

        Art {
            x: 24
            anchors.verticalCenter: parent.verticalCenter
            width: 120
            height: 120
            name: item.row.icon
        }
        Rectangle { // he is in his yami mode
            visible: item.row.isIll
            x: 106
            y: 104
            width: 44
            height: 44
            radius: 22
            color: "#9A2E5C"
            border.width: 4
            border.color: Theme.card
            Sign {
                anchors.centerIn: parent
                sign: "heart"
                white: true
                width: 24
            }
        }
        Label {
            id: name
            x: 168
            y: 32
            width: time.x - x - 16
            text: item.row.name
            elide: Text.ElideRight
            font.pixelSize: 32
            font.weight: Font.Black
        }
        Label {
            id: time
            anchors.right: parent.right
            anchors.rightMargin: 30
            anchors.baseline: name.baseline
            text: item.row.time
            font.pixelSize: 22
            color: Theme.inkSoft
        }
        Label {
            x: 168
            y: 82
            width: (badge.visible ? badge.x : parent.width - 30) - x - 16
            height: 66
            text: Breaths.lay(item.row.message, width / font.pixelSize)
            wrapMode: Text.Wrap
            maximumLineCount: 2
            elide: Text.ElideRight
            font.pixelSize: 24
            lineHeight: .92
            color: Theme.inkSoft
        }
        Badge {
            id: badge
            objectName: "unread"
            anchors.right: parent.right
            anchors.rightMargin: 26
            y: 88
            count: item.row.unread
            text: item.row.unreadText
        }
    }
}
