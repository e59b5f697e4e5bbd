import QtQuick
import Velmina

// What an episode is about: a message with the episode's picture above it.
CommonDialogUIType1 {
    id: dialog

    readonly property string thumbnail: itemRows[0]?.[0]?.icon ?? ""

    dialogUiView: view

    DialogStage {
        id: view
        low: true
        dimmed: true

        DialogPanel {
            objectName: "dialogPanel"
            bandHeight: dialog.thumbnail ? 364 : 0
            band: [
                Pic {
                    width: 650
                    height: 364
                    radius: Theme.radiusSheet
                    name: dialog.thumbnail
                },
                Item { // straight below
                    y: 182
                    width: 650
                    height: 182
                    clip: true
                    Art {
                        y: -182
                        width: 650
                        height: 366
                        name: dialog.thumbnail
                    }
                }
            ]
            title: dialog.title
            buttons: DialogButton {
                objectName: "leftButton"
                se: Se.None
                kind: "quiet"
                text: dialog.leftText
                onClicked: dialog.PressLeft()
            }

            DialogText {
                objectName: "message"
                words: dialog.message
                horizontalAlignment: dialog.messageAlignment
                lineHeight: 1.3
                font.pixelSize: dialog.messageFontSize
            }
        }
    }
}
