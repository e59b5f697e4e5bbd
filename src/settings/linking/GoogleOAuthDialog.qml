import QtQuick
import Velmina

// He holds out the calendar; the key to it is hers.
GoogleOAuthDialog {
    id: dialog

    dialogUiView: view

    DialogStage {
        id: view

        DialogPanel {
            objectName: "dialogPanel"
            band: Item {
                implicitHeight: 236
                ApiPicture { x: 235; y: 30; today: dialog.today }
            }

            DialogText { objectName: "descriptionText"; words: Texts.get("11-3-1GoogleOAuthDescription-text"); font.weight: Font.Bold }
            Item { width: 1; height: 12 }
            SoftButton {
                objectName: "googleButton"
                anchors.horizontalCenter: parent.horizontalCenter
                width: parent.width
                text: Texts.get("11-3-1GoogleButton-text")
                se: Se.Ok
                onClicked: dialog.PressGoogle()
            }
            SoftButton {
                objectName: "cancelButton"
                anchors.horizontalCenter: parent.horizontalCenter
                width: parent.width
                kind: "quiet"
                text: Texts.get("Common-CANCEL-text")
                se: Se.Cancel
                onClicked: dialog.PressCancel()
            }
        }
    }
}
