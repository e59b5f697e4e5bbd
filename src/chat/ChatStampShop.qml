import QtQuick
import Velmina

// A group of stamps that is not hers yet: the first one large, all of them to look at, one button to exchange.
ChatStampShop {
    id: shop

    dialogUiView: view

    AnimatedView {
        id: view
        anchors.fill: parent
        showTime: Theme.motionSlide

        InputShield { anchors.fill: parent }
        Paper { anchors.fill: parent; signs: true; opacity: Math.min(1, view.visibility * 1.6) }
        CanvasSafeArea {
            id: area
            opacity: Math.min(1, view.visibility * 1.6)

            Repeater {
                model: 3
                Rectangle {
                    required property int index
                    x: 375 - width / 2
                    y: main.y + main.height / 2 - height / 2
                    width: 430 + index * 120
                    height: width
                    radius: width / 2
                    color: Theme.dark ? Theme.accent : "white"
                    opacity: Theme.dark ? .1 : .35
                }
            }
            TopBar { title: Texts.get("5-1-1ChatStampShopTitle-text"); onBackTapped: shop.Close() }
            Art {
                id: main
                objectName: "mainImage"
                anchors.horizontalCenter: parent.horizontalCenter
                y: 112 + (sheet.place - 112 - height) / 2
                width: Math.min(640, sheet.place - 150)
                height: width
                name: shop.mainImage
                scale: .8 + .2 * view.motion
            }
            Card {
                id: sheet
                readonly property real place: area.height - (shop.pictures.length > 4 ? 676 : 500)
                x: -area.x
                y: place + (1 - view.motion) * 300
                width: shop.width
                height: shop.height - place + 200
                radius: Theme.radiusSheet
                raised: true

                Item {
                    x: area.x
                    width: 750

                    Label {
                        objectName: "stampGroupNameText"
                        x: 40
                        y: 36
                        width: 670
                        text: shop.name
                        font.pixelSize: 42
                        font.weight: Font.Black
                        elide: Text.ElideRight
                    }
                    Label {
                        objectName: "stampGroupDetail"
                        x: 40
                        y: 94
                        width: 670
                        text: shop.detail
                        font.pixelSize: 25
                        color: Theme.inkSoft
                        fontSizeMode: Text.HorizontalFit
                        minimumPixelSize: 18
                    }
                    Grid {
                        objectName: "listContent"
                        x: 28
                        y: 150
                        columns: 4
                        columnSpacing: 18
                        rowSpacing: 12
                        Repeater {
                            model: shop.pictures
                            Art {
                                required property string modelData
                                required property int index
                                visible: index < 8
                                width: 160
                                height: 160
                                name: "2DStamps/" + modelData
                            }
                        }
                    }
                    Rectangle {
                        objectName: "stampGroupPricePanel"
                        visible: !shop.gift
                        x: 40
                        y: shop.pictures.length > 4 ? 522 : 348
                        width: 216
                        height: 92
                        radius: 46
                        color: Theme.tint
                        Row {
                            anchors.centerIn: parent
                            spacing: 10
                            Art { width: 54; height: 54; name: "UI/currency_paid_love" }
                            Label { objectName: "stampGroupPrice"; anchors.verticalCenter: parent.verticalCenter; text: shop.price; font.pixelSize: 38; font.weight: Font.Black }
                        }
                    }
                    SoftButton {
                        objectName: "exchangeButton"
                        visible: !shop.gift
                        x: 276
                        y: shop.pictures.length > 4 ? 522 : 348
                        width: 434
                        kind: "gold"
                        text: Texts.get("Common-Exchange-text")
                        busy: Deal.busy
                        onClicked: shop.ShowDialog()
                    }
                    Rectangle {
                        objectName: "notAvailablePanel"
                        visible: shop.gift
                        x: 75
                        y: shop.pictures.length > 4 ? 522 : 348
                        width: 600
                        height: 92
                        radius: 46
                        color: Theme.tint
                        Row {
                            anchors.centerIn: parent
                            spacing: 14
                            Art { width: 52; height: 52; name: "2DStoreMerchandiseIcons/reward_001" }
                            Label { anchors.verticalCenter: parent.verticalCenter; text: Texts.get("5-1-1ChatStampGiftOnly-text"); font.weight: Font.Black }
                        }
                    }
                }
            }
        }
    }
}
