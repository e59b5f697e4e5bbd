import QtQuick
import Velmina

// A gift from him: how rare it is, and the button that opens it. Opened, it keeps the mark.
ChatRow {
    id: row

    required property bool opened
    required property string title
    required property string picture // how rare
    readonly property int rarity: Math.max(0, Math.min(3, picture))
    readonly property var list: ListView.view

    bodyWidth: 452
    bodyHeight: 152

    Rectangle { anchors.fill: parent; radius: 40; color: Theme.his }
    Art { objectName: "bgGiftChat"; x: 18; y: 18; width: 116; height: 116; opacity: row.opened ? .5 : 1; name: "UI/gift_rarity_00" + row.rarity }
    Art { objectName: "iconGiftChat"; x: 28; y: 28; width: 96; height: 96; opacity: row.opened ? .5 : 1; name: "UI/gift_rarity_icon_00" + row.rarity }
    Label {
        objectName: "nameGiftChat"
        x: 152
        y: 14
        width: parent.width - x - 24
        text: row.title
        fontSizeMode: Text.HorizontalFit
        font.weight: Font.Black
        color: row.opened ? Theme.inkSoft : Theme.hisInk
    }
    SoftButton {
        objectName: "buttonGift"
        visible: !row.opened
        x: 152
        y: 69
        width: 200
        height: 66
        size: 27
        text: Texts.get("5-1-1ChatGiftOpen-text")
        busy: Deal.busy
        onClicked: row.list.model.giftTapped(row.key)
    }
    Art { objectName: "imageGiftReceived"; visible: row.opened; x: 146; y: 24; width: 150; height: 150; name: "UI/mark_received" }
}
