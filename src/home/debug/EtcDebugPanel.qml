import QtQuick
import Velmina

EtcDebugPanel {
    id: panel

    anchors.fill: parent

    CanvasSafeArea {
        SoftButton {
            objectName: "debugButton"
            anchors.right: parent.right
            anchors.rightMargin: 24
            y: 18
            height: 72
            kind: "quiet"
            text: "Debug"
            onClicked: panel.Toggle()
        }
        SoftButton {
            objectName: "soundTestButton"
            anchors.right: parent.right
            anchors.rightMargin: 260
            y: 18
            height: 72
            kind: "quiet"
            text: "Sound"
            onClicked: panel.OpenSoundTest()
        }
        Card {
            visible: panel.values
            x: 32
            y: 140
            width: parent.width - 64
            height: words.height + 60
            raised: true
            Label {
                id: words
                x: 30
                y: 30
                width: parent.width - 60
                wrapMode: Text.Wrap
                font.pixelSize: Theme.typeSmall
                text: panel.values
            }
        }
    }
}
