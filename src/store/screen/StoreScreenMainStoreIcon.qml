import QtQuick
import Velmina

// One good on its board with the price on the edge, as in a shop.
Item {
    id: cell

    property var item: ({})        // icon, name, detail, free, paid, points, isNew; have: how many, -1 where that tells nothing
    property bool affordable: true // gift points: whether they are enough
    readonly property bool owned: item.have >= 0
    signal exchange

    width: 335
    height: 448

    Card {
        anchors.fill: parent
        radius: 40

        Rectangle {
            x: 12
            y: 12
            width: parent.width - 24
            height: 176
            radius: 30
            color: Theme.tint

            Art {
                objectName: "itemIconImage"
                anchors.horizontalCenter: parent.horizontalCenter
                y: 12
                width: 142
                height: 142
                name: cell.item.icon
            }
            Rectangle { // the board
                y: 150
                width: parent.width
                height: 26
                color: Qt.tint(Theme.paperDeep, Qt.alpha(Theme.gold, Theme.dark ? .14 : .42))
                Rectangle { y: 18; width: parent.width; height: 8; color: Theme.ink; opacity: .1 }
            }
        }
        StorePrice {
            anchors.horizontalCenter: parent.horizontalCenter
            y: 156
            size: 29
            grouped: true
            free: cell.item.free
            paid: cell.item.paid
            points: cell.item.points
        }
        Label {
            objectName: "itemName"
            x: 18
            y: 212
            width: parent.width - 36
            horizontalAlignment: Text.AlignHCenter
            text: cell.item.name
            font.pixelSize: 29
            font.weight: Font.Black
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 20
        }
        Label {
            objectName: "descriptionText"
            x: 18
            y: 255
            width: parent.width - 36
            height: 100
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
            text: Breaths.lay(cell.item.detail, width / font.pixelSize)
            wrapMode: Text.Wrap
            elide: Text.ElideRight
            maximumLineCount: 3
            lineHeight: lineCount > 2 ? .95 : 1.05
            font.pixelSize: 20
            color: Theme.inkSoft
        }
        Column {
            visible: cell.owned
            x: 26
            y: 362
            Label { text: Texts.get("Common-CurrentAmount-text"); font.pixelSize: 18; color: Theme.inkSoft }
            Label {
                objectName: "haveItemText"
                text: cell.item.have > 9999 ? "9999+" : cell.item.have
                font.pixelSize: 27
                font.weight: Font.Black
            }
        }
        SoftButton {
            objectName: "generalButton"
            anchors.right: parent.right
            anchors.rightMargin: 20
            y: 362
            width: cell.owned ? 184 : parent.width - 40
            height: 60
            size: 27
            enabled: cell.affordable
            text: Texts.get("11-2-1ExchangeTextWithSpaceInTheMiddle-Text")
            onClicked: cell.exchange()
        }
    }
    Art {
        objectName: "newImage"
        visible: cell.item.isNew
        x: -12
        y: -22
        width: 90
        height: 90
        name: "UI/ui_new"
    }
}
