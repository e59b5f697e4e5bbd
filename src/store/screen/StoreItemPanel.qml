import QtQuick
import Velmina

// A good that needs words: effects of the other him, and sets of his words. A set has the names of the shop's cells.
Item {
    id: panel

    property var item: ({}) // icon, name, detail, paid, isNew; notice: why it can't be had now; card: a picture of what she gets
    readonly property string card: item.card
    readonly property bool grey: item.notice
    signal exchange

    width: 690
    height: card ? 614 : 292

    Card {
        anchors.fill: parent
        radius: 44

        Pic { visible: panel.card; x: 16; y: 16; width: 658; height: 314; radius: 32; name: panel.card; opacity: panel.grey ? .7 : 1 }
        Item {
            id: body
            y: parent.height - 292
            width: 690
            height: 292
        }
        Rectangle {
            parent: body
            x: 16
            y: 16
            width: 186
            height: 260
            radius: 32
            color: Theme.tint
            Art {
                objectName: "itemIcon"
                anchors.horizontalCenter: parent.horizontalCenter
                y: 34
                width: 152
                height: 152
                opacity: panel.grey ? .5 : 1
                name: panel.item.icon
            }
            StorePrice {
                anchors.horizontalCenter: parent.horizontalCenter
                y: parent.height - height - 14
                size: 28
                grouped: !!panel.card
                paid: panel.item.paid
            }
        }
        Label {
            parent: body
            objectName: panel.card ? "itemName" : "itemNameText"
            x: 222
            y: 28
            width: 444
            text: panel.item.name
            font.pixelSize: 30
            font.weight: Font.Black
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 22
        }
        Label {
            parent: body
            objectName: panel.card ? "descriptionText" : "detailText"
            x: 222
            y: 74
            width: 444
            height: 118
            text: Breaths.lay(panel.item.detail, width / font.pixelSize)
            wrapMode: Text.Wrap
            font.pixelSize: 21
            fontSizeMode: Text.Fit
            minimumPixelSize: 15
            color: Theme.inkSoft
        }
        SoftButton {
            parent: body
            objectName: panel.card ? "generalButton" : "buyButton"
            visible: !panel.grey
            x: 222
            y: 202
            width: 444
            height: 66
            size: 28
            text: Texts.get(panel.card ? "11-2-1ExchangeTextWithSpaceInTheMiddle-Text" : "Common-Exchange-text")
            onClicked: panel.exchange()
        }
        Rectangle {
            parent: body
            objectName: panel.card ? "Grayscale" : "grayscale"
            visible: panel.grey
            x: 222
            y: 200
            width: 444
            height: 72
            radius: 28
            color: Theme.paper
            Label {
                objectName: panel.card ? "errorText" : "grayoutText"
                anchors.centerIn: parent
                width: parent.width - 24
                horizontalAlignment: Text.AlignHCenter
                text: panel.item.notice
                font.pixelSize: 21
                font.weight: Font.Bold
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 16
                color: Theme.inkSoft
            }
        }
    }
    Art {
        objectName: "newImage"
        visible: panel.item.isNew
        x: -12
        y: -24
        width: 92
        height: 92
        name: "UI/ui_new"
    }
}
