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
            id: panel
            objectName: "dialogPanel"
            visible: dialog.panelShown
            title: dialog.title
            bandHeight: dialog.gift ? 290 : 0
            band: GiftBand {
                anchors.fill: parent
                icon: dialog.gift?.icon ?? ""
                plate: dialog.gift?.plate ?? ""
            }
            buttons: [
                SoftButton {
                    objectName: "leftButton"
                    se: Se.None // the dialog plays what it was told, for the back key too
                    visible: dialog.buttons > 0
                    width: dialog.buttons > 1 ? 271 : 330
                    text: dialog.leftText
                    kind: dialog.leftPositive ? "main" : "quiet"
                    onClicked: dialog.PressLeft()
                },
                SoftButton {
                    objectName: "rightButton"
                    se: Se.None
                    visible: dialog.buttons > 1
                    width: 271
                    text: dialog.rightText
                    kind: dialog.rightPositive ? "main" : "quiet"
                    onClicked: dialog.PressRight()
                }
            ]

            Label {
                visible: text
                width: parent.width
                text: dialog.subTitle
                wrapMode: Text.Wrap
                horizontalAlignment: Text.AlignHCenter
                font.weight: Font.Bold
                color: Theme.accent
            }
            DialogNote {
                visible: text
                text: dialog.synopsis
            }
            Item {
                visible: message.text
                width: parent.width
                height: Math.min(message?.implicitHeight ?? 0, Math.max(240, (view?.room ?? 0) - 520))

                Flickable {
                    id: scroll
                    anchors.fill: parent
                    contentHeight: message.implicitHeight
                    interactive: contentHeight > height
                    clip: interactive

                    Label {
                        id: message
                        objectName: "message"
                        width: scroll.width
                        text: Breaths.lay(dialog.message, width / font.pixelSize)
                        wrapMode: Text.Wrap
                        lineHeight: 1.16
                        horizontalAlignment: dialog.messageAlignment || Text.AlignHCenter
                        font.pixelSize: dialog.messageFontSize || Theme.typeBody
                    }
                }
                Rectangle { // there is more below
                    visible: scroll.interactive && !scroll.atYEnd
                    anchors.bottom: parent.bottom
                    width: parent.width
                    height: 90
                    gradient: Gradient {
                        GradientStop { position: 0; color: Qt.alpha(Theme.card, 0) }
                        GradientStop { position: 1; color: Theme.card }
                    }
                }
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
            AmountRow {
                width: parent.width
                amount: dialog.amount
            }
            Label {
                visible: text
                width: parent.width
                text: dialog.remark
                wrapMode: Text.Wrap
                horizontalAlignment: Text.AlignHCenter
                font.pixelSize: 23
                color: Theme.inkSoft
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
