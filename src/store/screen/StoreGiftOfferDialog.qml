import QtQuick
import Velmina

// First the stars, then the thing.
StoreGiftOfferDialog {
    id: dialog

    readonly property var tints: [Theme.mint, Theme.sky, "#B79BE8", Theme.gold]
    readonly property real step: 496 / Math.max(1, draws.length)

    dialogUiView: view

    DialogStage {
        id: view
        DialogPanel {
            objectName: "dialogPanel"
            width: 700
            title: Texts.get("11-2-3OfferRate-text")
            text: Texts.get("11-2-3OfferRateNote-text")
            buttons: SoftButton { objectName: "closeButton"; width: 330; text: Texts.get("Common-CLOSE-text"); kind: "quiet"; onClicked: dialog.Close() }

            Flickable {
                id: list
                width: parent.width
                height: Math.min(contentHeight, view.room - 380)
                contentHeight: table.height
                clip: true
                MoreBelow { parent: list; shown: !list.atYEnd }
                Column {
                    id: table
                    width: parent.width
                    spacing: 18

                    Row { // which gift
                        x: 116
                        Repeater {
                            model: dialog.draws
                            Item {
                                id: head
                                required property var modelData
                                width: dialog.step
                                height: 92
                                Item { // drawn for a wide column
                                    scale: Math.min(1, head.width / 110)
                                    Repeater {
                                        model: head.modelData.icons.slice(0, 4)
                                        Art {
                                            required property int index
                                            required property string modelData
                                            readonly property int all: head.modelData.icons.length
                                            width: all > 2 ? 48 : 60
                                            height: width
                                            x: all === 1 ? 19 : index % 2 ? 47 : all > 2 ? 2 : 4
                                            y: all > 2 ? Math.floor(index / 2) * 44 - 2 : 6 + index * 20
                                            name: modelData
                                        }
                                    }
                                }
                                Label {
                                    visible: text
                                    anchors.horizontalCenter: parent.horizontalCenter
                                    y: 68
                                    text: head.modelData.which
                                    font.pixelSize: 17
                                    font.weight: Font.Bold
                                    color: Theme.inkSoft
                                }
                            }
                        }
                    }
                    Repeater {
                        model: dialog.rarities
                        Rectangle {
                            id: line
                            required property int index
                            required property var modelData
                            width: table.width
                            height: 66
                            radius: 26
                            color: Qt.alpha(dialog.tints[index % 4], Theme.dark ? .22 : .2)
                            Art {
                                x: 8
                                anchors.verticalCenter: parent.verticalCenter
                                width: 104
                                height: 60
                                name: "UI/gift_rarity_icon_00" + line.modelData.number
                            }
                            Repeater {
                                model: dialog.draws
                                Label {
                                    required property int index
                                    required property var modelData
                                    x: 116 + index * dialog.step
                                    width: dialog.step
                                    anchors.verticalCenter: parent.verticalCenter
                                    horizontalAlignment: Text.AlignHCenter
                                    text: modelData.rates[line.index]
                                    font.pixelSize: 27
                                    font.weight: Font.Black
                                }
                            }
                        }
                    }
                    Repeater { // then the thing
                        model: dialog.rarities
                        Rectangle {
                            id: group
                            required property int index
                            required property var modelData
                            width: table.width
                            height: things.height + 92
                            radius: 34
                            color: Theme.paper
                            Rectangle { x: 20; y: 18; width: 10; height: 36; radius: 5; color: dialog.tints[group.index % 4] }
                            Label { x: 42; y: 18; text: group.modelData.title; font.pixelSize: 26; font.weight: Font.Black }
                            Column {
                                id: things
                                x: 42
                                y: 68
                                width: parent.width - 68
                                spacing: 8
                                Repeater {
                                    model: group.modelData.things
                                    Item {
                                        id: thing
                                        required property var modelData
                                        width: things.width
                                        height: 34
                                        Label { width: parent.width - 90; text: thing.modelData.name; font.pixelSize: 24; elide: Text.ElideRight }
                                        Label {
                                            anchors.right: parent.right
                                            text: thing.modelData.rate
                                            font.pixelSize: 25
                                            font.weight: Font.Black
                                        }
                                    }
                                }
                            }
                        }
                    }
                }
            }
        }
    }
}
