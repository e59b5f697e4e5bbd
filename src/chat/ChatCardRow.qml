import QtQuick
import Velmina

// A voice message, a video call or a gift.
ChatRow {
    id: row

    required property string kind
    required property bool opened
    required property string title
    required property string picture
    readonly property bool gift: kind === "gift"

    bodyWidth: gift ? 420 : kind === "call" ? 340 : 400
    bodyHeight: gift ? 132 : 104

    Rectangle {
        anchors.fill: parent
        radius: 36
        color: Theme.his
    }
    Rectangle {
        visible: !row.gift
        x: 18
        anchors.verticalCenter: parent.verticalCenter
        width: 68
        height: 68
        radius: 34
        color: row.opened ? Theme.tint : Theme.accent
        Sign {
            anchors.centerIn: parent
            anchors.horizontalCenterOffset: row.kind === "voice" ? 2 : 0
            width: 34
            sign: row.kind === "call" ? "video" : "play"
            white: Theme.dark || !row.opened
        }
    }
    Row {
        visible: row.kind === "voice"
        x: 104
        anchors.verticalCenter: parent.verticalCenter
        spacing: 6
        Repeater {
            model: row.kind === "voice" ? [14, 26, 44, 30, 52, 36, 20, 40, 56, 34, 22, 46, 30, 16, 28, 20, 36, 24, 14, 22, 12] : 0
            Rectangle {
                required property int modelData
                anchors.verticalCenter: parent.verticalCenter
                width: 7
                height: modelData
                radius: 4
                color: row.opened ? Theme.line : Theme.accent
            }
        }
    }
    Label {
        visible: row.kind === "call"
        x: 104
        anchors.verticalCenter: parent.verticalCenter
        text: row.title
        font.weight: Font.Bold
        color: row.opened ? Theme.inkSoft : Theme.hisInk
    }
    Item {
        visible: row.gift
        anchors.fill: parent
        opacity: row.opened ? .6 : 1
        Art {
            x: 16
            anchors.verticalCenter: parent.verticalCenter
            width: 100
            height: 100
            name: row.gift ? "UI/gift_rarity_icon_00" + Math.min(3, row.picture) : ""
        }
        Label {
            x: 132
            width: parent.width - x - 20
            anchors.verticalCenter: parent.verticalCenter
            text: row.title
            elide: Text.ElideRight
            font.weight: Font.Black
            color: Theme.hisInk
        }
    }
}
