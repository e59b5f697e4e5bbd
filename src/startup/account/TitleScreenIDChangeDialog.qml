import QtQuick
import Velmina

// Moving day: the pets already sit in their boxes, she only has to write the label.
TitleScreenIDChangeDialog {
    id: dialog

    dialogUiView: view

    DialogStage {
        id: view

        DialogPanel {
            objectName: "dialogPanel"
            title: Texts.get("1-4-1TitleTakeover-text")
            bandHeight: 250
            band: Item {
                anchors.fill: parent
                Art { x: 64; y: -24; width: 274; height: 274; name: "2DPetImages/pet_00_box" }
                Art { x: 318; y: -24; width: 274; height: 274; name: "2DPetImages/pet_01_box" }
            }
            buttons: [
                SoftButton {
                    objectName: "cancelButton"
                    width: 271
                    text: Texts.get("Common-CANCEL-text")
                    kind: "quiet"
                    se: Se.Cancel
                    onClicked: dialog.Press(false, "", "")
                },
                SoftButton {
                    objectName: "okButton"
                    width: 271
                    text: Texts.get("1-4-1TakeoverButton-text")
                    se: Se.Ok
                    onClicked: {
                        InputMethod.commit() // what she has typed but not yet confirmed counts
                        dialog.Press(true, idInputField.text, passwordInputField.text)
                    }
                }
            ]
            Label {
                objectName: "descriptionText"
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
                text: Texts.get("1-4-1TakeoverHint-text")
                font.pixelSize: 23
                lineHeight: 1.16
                color: Theme.inkSoft
            }
            Column {
                width: parent.width
                spacing: 8
                Label { objectName: "idText"; x: 12; text: Texts.get("1-4-1TakeoverID-text"); font.pixelSize: 23; font.weight: Font.Black }
                Field {
                    id: idInputField
                    objectName: "idInputField"
                    width: parent.width
                    inputMethodHints: Qt.ImhNoPredictiveText | Qt.ImhPreferUppercase
                    onAccepted: passwordInputField.forceActiveFocus()
                }
                Item { width: 1; height: 8 }
                Label { objectName: "passwordText"; x: 12; text: Texts.get("1-4-1TakeoverPassword-text"); font.pixelSize: 23; font.weight: Font.Black }
                Field {
                    id: passwordInputField
                    objectName: "passwordInputField"
                    width: parent.width
                    echoMode: TextInput.Password
                    inputMethodHints: Qt.ImhSensitiveData | Qt.ImhNoPredictiveText
                    placeholderText: Texts.get("1-4-1TakeoverPasswordHint-text")
                }
            }
            Label {
                objectName: "confirmationText"
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
                text: Texts.get("1-4-1TakeoverConfirmation-text")
                font.pixelSize: 22
                color: Theme.inkSoft
            }
        }
    }
}
