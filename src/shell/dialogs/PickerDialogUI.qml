import QtQuick
import Velmina

PickerDialogUI {
    id: dialog

    dialogUiView: view
    pickerRowParent: wheels

    DialogStage {
        id: view
        low: true

        Card {
            objectName: "dialogPanel"
            width: 650
            height: dialog.title ? 650 : 600
            radius: Theme.radiusSheet
            raised: true

            Label {
                objectName: "title"
                visible: text
                y: 48
                width: parent.width
                text: dialog.title
                horizontalAlignment: Text.AlignHCenter
                font.pixelSize: 38
                font.weight: Font.Black
            }
            Row {
                id: wheels
                anchors.horizontalCenter: parent.horizontalCenter
                y: dialog.title ? 110 : 50
                height: 390
                spacing: 24
                scale: Math.min(1, 602 / Math.max(1, implicitWidth)) // three fit as well
            }
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                y: parent.height - 142
                spacing: Theme.spaceGap

                DialogButton {
                    objectName: "cancelButton"
                    se: Se.None
                    text: dialog.cancelText
                    kind: "quiet"
                    onClicked: dialog.PressCancel()
                }
                DialogButton {
                    objectName: "okButton"
                    se: Se.None
                    text: dialog.okText
                    onClicked: dialog.PressOk()
                }
            }
        }
    }
}
