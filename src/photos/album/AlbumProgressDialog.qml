import QtQuick
import Velmina

AlbumProgressDialog {
    id: dialog

    dialogUiView: view

    DialogStage {
        id: view
        DialogPanel {
            objectName: "dialogPanel"
            bandHeight: 250
            band: Item {
                anchors.fill: parent
                Repeater { // they slide from the book
                    model: dialog.pictures
                    Photo {
                        required property int index
                        required property url modelData
                        x: 96 + (index + (3 - dialog.pictures.length) / 2) * 152
                        y: 26 + (index % 2) * 16
                        width: 150
                        height: 196
                        rim: 9
                        rotation: [-7, 3, 8][index]
                        enabled: false
                        source: modelData
                        opacity: dialog.value * dialog.pictures.length > index ? 1 : .35
                    }
                }
            }
            Label {
                objectName: "descriptionText"
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
                text: dialog.messageText
                font.pixelSize: 34
                font.weight: Font.Black
            }
            ProgressBar { objectName: "slider"; width: parent.width; value: dialog.value }
            Label {
                objectName: "percentText"
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
                text: dialog.percentText
                font.pixelSize: 40
                font.weight: Font.Black
                color: Theme.inkAccent
            }
        }
    }
}
