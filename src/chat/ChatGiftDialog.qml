import QtQuick
import Velmina

// A gift opens: the lid flies off the box in front of him, light comes out, and what was inside rises over his head.
ChatGiftDialog {
    id: dialog

    readonly property bool one: items.length === 1
    property real open: 0 // 0 shut, 1 all is out
    readonly property real told: Math.max(0, Math.min(1, open * 2 - 1)) // what it is, once she has seen it

    dialogUiView: view

    SequentialAnimation {
        running: view.visibility === 1
        NumberAnimation { target: box; property: "rotation"; to: -5; duration: 90 }
        NumberAnimation { target: box; property: "rotation"; to: 5; duration: 120 }
        NumberAnimation { target: box; property: "rotation"; to: 0; duration: 90 }
        NumberAnimation { target: dialog; property: "open"; to: 1; duration: 620; easing.type: Easing.OutBack; easing.overshoot: 1.1 }
    }

    AnimatedView {
        id: view
        anchors.fill: parent
        opacity: Math.min(1, visibility * 2)
        layer.enabled: visibility < 1 // as one picture

        InputShield { anchors.fill: parent }
        Paper { anchors.fill: parent; signs: true }
        CanvasSafeArea {
            id: area

            Art {
                x: 375 - width / 2
                y: sheet.y * .2 - height / 2
                width: 1300
                height: 1300
                opacity: dialog.open * (Theme.dark ? .3 : .9)
                name: "UI/gift_rays"
                NumberAnimation on rotation { from: 0; to: 60; duration: 16000 }
            }
            Art {
                x: 375 - width / 2
                y: sheet.y - height + 40
                width: height * .75
                height: sheet.y * .64
                name: "2DCharacterImages/character_" + Theme.boy + (Theme.dark ? "_y" : "_wave")
            }
            ChatGiftItem {
                readonly property var item: dialog.items[0] ?? ({})
                objectName: "oneGiftItem"
                visible: dialog.one
                x: 375 - width / 2
                y: sheet.y * (.05 + (1 - dialog.open) * .7)
                width: sheet.y * .33
                height: width
                scale: .2 + .8 * dialog.open
                enabled: false
                rarity: item.rarity ?? 0
                icon: item.icon ?? ""
                exchanged: item.exchanged ?? 0
                substitute: item.substitute ?? ""
            }
            Grid {
                objectName: "objTenItems"
                visible: !dialog.one
                x: 375 - width / 2
                y: sheet.y * (.06 + (1 - dialog.open) * .7)
                scale: .2 + .8 * dialog.open
                columns: 5
                spacing: 12
                Repeater {
                    model: dialog.one ? 0 : dialog.items
                    ChatGiftItem {
                        required property var modelData
                        required property int index
                        objectName: "giftItem_" + index
                        width: Math.min(132, sheet.y * .155)
                        height: width
                        rarity: modelData.rarity
                        icon: modelData.icon
                        exchanged: modelData.exchanged
                        substitute: modelData.substitute
                        onClicked: dialog.ShowDetail(index)
                    }
                }
            }
            Item { // the box on the edge of the sheet
                id: box
                x: 375 - 150
                y: sheet.y - 224
                width: 300
                height: 300
                Art { anchors.fill: parent; name: "UI/gift_box" }
                Art {
                    x: 190 * dialog.open
                    y: 10 * dialog.open
                    width: 300
                    height: 300
                    rotation: 38 * dialog.open
                    name: "UI/gift_lid"
                }
            }
            Card {
                id: sheet
                x: 32
                y: area.height - height - 40
                width: 686
                height: words.y + words.implicitHeight + 190
                radius: Theme.radiusSheet
                raised: true

                Column {
                    id: words
                    x: 40
                    y: 66
                    width: parent.width - 80
                    spacing: 8
                    Label {
                        anchors.horizontalCenter: parent.horizontalCenter
                        text: dialog.title
                        font.pixelSize: 27
                        font.weight: Font.Black
                        color: Theme.inkAccent
                    }
                    Label {
                        objectName: "oneGiftItemName"
                        visible: dialog.one
                        opacity: dialog.told
                        width: parent.width
                        horizontalAlignment: Text.AlignHCenter
                        text: dialog.name
                        font.pixelSize: 40
                        font.weight: Font.Black
                        fontSizeMode: Text.HorizontalFit
                        minimumPixelSize: 24
                    }
                    Label {
                        objectName: "objTenGiftItemsDescription"
                        visible: !dialog.one
                        opacity: dialog.told
                        anchors.horizontalCenter: parent.horizontalCenter
                        text: Texts.get("5-1-1ChatGiftTap-text")
                        font.pixelSize: 32
                        font.weight: Font.Black
                    }
                    Label {
                        anchors.horizontalCenter: parent.horizontalCenter
                        opacity: dialog.told
                        text: Texts.get("5-1-1ChatGiftKept-text")
                        font.pixelSize: 25
                        color: Theme.inkSoft
                    }
                    Label {
                        objectName: "objDuplicationItem"
                        visible: dialog.doubled
                        opacity: dialog.told
                        anchors.horizontalCenter: parent.horizontalCenter
                        horizontalAlignment: Text.AlignHCenter
                        text: Texts.get("5-1-1ChatGiftExchanged-text")
                        font.pixelSize: 25
                        color: Theme.inkSoft
                    }
                }
                Row {
                    anchors.horizontalCenter: parent.horizontalCenter
                    y: parent.height - 150
                    spacing: 20
                    SoftButton { objectName: "buttonClose"; width: 230; kind: "quiet"; se: Se.Cancel; text: Texts.get("Common-CLOSE-text"); onClicked: dialog.Close() }
                    SoftButton { objectName: "buttonPresentBox"; width: 356; se: Se.Ok; text: Texts.get("5-1-1ChatGiftPresentBox-text"); size: 29; onClicked: dialog.GoToPresentBox() }
                }
            }
        }
    }
}
