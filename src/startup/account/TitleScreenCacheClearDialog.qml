import QtQuick
import Velmina

// Eaten up: only what can be fetched again goes, nothing that the two have lived through.
TitleScreenCacheClearDialog {
    id: dialog

    readonly property var question: Texts.get("1-4-1ClearCacheQuestion-text").split("\n") // then what stays

    dialogUiView: view

    DialogStage {
        id: view

        DialogPanel {
            objectName: "dialogPanel"
            bandHeight: 230
            band: Item {
                anchors.fill: parent
                Art { x: 196; y: 0; width: 250; height: 250; name: "2DPetImages/pet_00_02" }
                Repeater { // crumbs
                    model: [[110, 176, 30], [146, 190, 20], [470, 172, 34], [516, 190, 22], [84, 196, 14]]
                    Rectangle {
                        required property var modelData
                        x: modelData[0]
                        y: modelData[1]
                        width: modelData[2]
                        height: width
                        radius: width / 2
                        color: Theme.card
                        opacity: .9
                    }
                }
            }
            buttons: [
                SoftButton { objectName: "cancelButton"; width: 271; text: Texts.get("Common-CANCEL-text"); kind: "quiet"; se: Se.Cancel; onClicked: dialog.Press(false) },
                SoftButton { objectName: "okButton"; width: 271; text: Texts.get("1-4-1ClearCacheButton-text"); se: Se.Ok; onClicked: dialog.Press(true) }
            ]
            Label {
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
                text: Breaths.lay(dialog.question[0], width / font.pixelSize)
                font.pixelSize: 36
                font.weight: Font.Black
                lineHeight: 1.14
            }
            Label {
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
                text: dialog.question.slice(1).join("\n")
                font.pixelSize: 26
                color: Theme.inkSoft
            }
        }
    }
}
