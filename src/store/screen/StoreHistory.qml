import QtQuick
import Velmina

// Everything she ever bought, on one long receipt.
Item {
    id: history

    property StoreScreenMain store
    property real foot // what the phone's bar covers

    Art { // who looks after the till
        visible: list.count
        x: 470
        y: 164
        width: 184
        height: 184
        name: "2DPetImages/pet_0" + (Theme.ibe ? 1 : 0) + "_01"
    }
    ListView {
        id: list
        objectName: "historyStoreItemModelList"
        y: 332
        width: parent.width
        height: parent.height + history.foot - y
        clip: true
        bottomMargin: 60 + history.foot
        model: history.store.history
        header: Item {
            visible: list.count
            width: 750
            height: 40
            Rectangle { x: 30; y: 0; width: 690; height: 26; radius: 13; color: Theme.ink; opacity: .16 } // the slot it comes from
            Rectangle { x: 48; y: 13; width: 654; height: 27; color: Theme.card }
        }
        footer: Item { // torn off
            visible: list.count
            width: 750
            height: 46
            Rectangle { x: 48; width: 654; height: 16; color: Theme.card }
            Repeater {
                model: 21
                Rectangle { required property int index; x: 48 + index * 31.14 + 4; y: 4; width: 23; height: 23; rotation: 45; color: Theme.card }
            }
        }
        delegate: Item {
            id: bought
            required property int index
            required property var row
            readonly property bool both: row.free > 0 && row.paid > 0
            readonly property bool counted: both || row.number !== "1"
            width: 750
            height: 158
            Rectangle { x: 48; width: 654; height: parent.height + 1; color: Theme.card }
            Row { // a dotted line between two purchases
                visible: bought.index
                x: 76
                spacing: 10
                Repeater { model: 30; Rectangle { width: 10; height: 4; radius: 2; color: Theme.line } }
            }
            Art { objectName: "itemIcon"; x: 70; y: 32; width: 100; height: 100; name: bought.row.icon }
            Label { objectName: "purchaseTimeText"; x: 188; y: 20; text: bought.row.date; font.pixelSize: 19; color: Theme.inkSoft }
            Label {
                objectName: "itemNameText"
                x: 188
                y: 46
                width: 300
                text: bought.row.name
                font.pixelSize: 28
                font.weight: Font.Black
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 19
                elide: Text.ElideRight
            }
            Label {
                objectName: "detailText"
                x: 188
                y: 90
                width: 300
                height: 62
                text: Breaths.lay(bought.row.detail, width / font.pixelSize)
                wrapMode: Text.Wrap
                elide: Text.ElideRight
                maximumLineCount: 2
                font.pixelSize: 19
                color: Theme.inkSoft
            }
            StorePrice {
                objectName: prices.length ? "priceObj" : "priceYenObj"
                anchors.right: parent.right
                anchors.rightMargin: 72
                y: bought.counted ? 30 : 54
                size: bought.both ? 25 : 30
                free: bought.row.free
                paid: bought.row.paid
                points: bought.row.points
            }
            Label {
                objectName: "exchangeNumText"
                visible: bought.counted
                anchors.right: parent.right
                anchors.rightMargin: 84
                y: 88
                text: "× " + bought.row.number
                font.pixelSize: 30
                font.weight: Font.Black
            }
        }
    }
    Column { // nothing bought yet
        objectName: "noHistory"
        visible: !list.count
        anchors.horizontalCenter: parent.horizontalCenter
        y: parent.height * .32
        spacing: 24
        Art { anchors.horizontalCenter: parent.horizontalCenter; width: 380; height: 380; name: "2DPetImages/pet_0" + (Theme.ibe ? 1 : 0) + "_box" }
        Label { anchors.horizontalCenter: parent.horizontalCenter; text: Texts.get("11-2-1HistoryBlank-text"); font.pixelSize: 34; font.weight: Font.Black }
    }
}
