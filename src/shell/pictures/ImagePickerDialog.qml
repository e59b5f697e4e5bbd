import QtQuick
import Velmina

// Her picture, large, before she takes it.
ImagePickerDialog {
    id: dialog

    dialogUiView: view

    AnimatedView {
        id: view
        anchors.fill: parent
        opacity: visibility

        InputShield { anchors.fill: parent }
        Rectangle { objectName: "backgroundImage"; visible: dialog.selectedImage; anchors.fill: parent; color: "#1A1016" }
        Image {
            objectName: "selectedImage"
            anchors.fill: parent
            source: dialog.selectedImage
            fillMode: Image.PreserveAspectFit
            mipmap: true
        }
        CanvasSafeArea {
            visible: dialog.selectedImage
            SignButton { objectName: "buttonBackButton"; x: 20; y: 20; width: 80; kind: "card"; sign: "back"; se: Se.Cancel; onClicked: dialog.Back() }
            SoftButton {
                objectName: "selectButton"
                anchors.horizontalCenter: parent.horizontalCenter
                y: parent.height - 140
                width: 600
                text: Texts.get("Common-OK-text")
                onClicked: dialog.Select()
            }
        }
    }
}
