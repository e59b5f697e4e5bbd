import QtQuick
import Velmina

CommonDialogUIType1 {
    id: dialog

    readonly property var gift: itemRows.length === 1 && itemRows[0].length === 1 ? itemRows[0][0] : null

    dialogUiView: view

    DialogStage {
        id: view
        low: dialog.low

        DialogPanel {
            objectName: "dialogPanel"
            visible: dialog.panelShown
            title: dialog.title
            band: Loader {
                readonly property real above: item?.above ?? 0
                anchors.fill: parent
                sourceComponent: dialog.figure ? figure : dialog.gift ? gift : null

                Component {
                    id: figure
                    FigureBand {
                        name: dialog.figure
                        icon: dialog.gift?.icon ?? ""
                        plate: dialog.gift?.plate ?? ""
                    }
                }
                Component {
                    id: gift
                    GiftBand {
                        icon: dialog.gift?.icon ?? ""
                        plate: dialog.gift?.plate ?? ""
                    }
                }
            }
            buttons: [
                DialogButton {
                    objectName: "leftButton"
                    se: Se.None // the dialog plays what it was told, for the back key too
                    visible: dialog.buttons > 0
                    text: dialog.leftText
                    kind: dialog.leftPositive ? "main" : "quiet"
                    onClicked: dialog.PressLeft()
                },
                DialogButton {
                    objectName: "rightButton"
                    se: Se.None
                    visible: dialog.buttons > 1
                    text: dialog.rightText
                    kind: dialog.loses ? "danger" : dialog.rightPositive ? "main" : "quiet"
                    onClicked: dialog.PressRight()
                }
            ]

            DialogText {
                words: dialog.subTitle
                font.weight: Font.Bold
                color: Theme.inkAccent
            }
            DialogText {
                objectName: "heading"
                kind: "heading"
                words: dialog.heading
            }
            DialogNote {
                visible: text
                text: dialog.synopsis
            }
            Item {
                visible: dialog.message
                width: parent.width
                height: Math.min(message?.implicitHeight ?? 0, Math.max(240, (view?.room ?? 0) - 520))

                Flickable {
                    id: scroll
                    anchors.fill: parent
                    contentHeight: message.implicitHeight
                    interactive: contentHeight > height
                    clip: interactive

                    DialogText {
                        id: message
                        objectName: "message"
                        words: dialog.message
                        horizontalAlignment: dialog.messageAlignment || Text.AlignHCenter
                        font.pixelSize: dialog.messageFontSize || Theme.typeBody
                    }
                }
                MoreBelow { shown: scroll.interactive && !scroll.atYEnd }
            }
            Column {
                visible: dialog.itemRows.length && !dialog.gift
                anchors.horizontalCenter: parent.horizontalCenter
                spacing: 14

                Repeater {
                    model: dialog.itemRows

                    CommonDialogItems {
                        required property var modelData
                        anchors.horizontalCenter: parent?.horizontalCenter
                        icons: modelData
                        wide: dialog.itemRows[0].length < 5
                    }
                }
            }
            AmountRow { rows: dialog.amounts }
            DialogText {
                kind: "soft"
                words: dialog.remark
            }
            DialogToggle {
                visible: text
                anchors.horizontalCenter: parent.horizontalCenter
                text: dialog.toggleText
                on: dialog.toggleOn
                onBoxTapped: dialog.TapToggle()
                onTextTapped: dialog.TapToggleText()
            }
            LoadingSpinner {
                visible: dialog.loadingIcon
                anchors.horizontalCenter: parent.horizontalCenter
            }
        }
    }
}
