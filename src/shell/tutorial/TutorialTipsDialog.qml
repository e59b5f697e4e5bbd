import QtQuick
import Velmina

// A page without a title is its whole picture; else the picture's own words are cut away.
TutorialTipsDialog {
    id: dialog

    readonly property var shown: page
    readonly property bool whole: !shown.title

    dialogUiView: view

    DialogStage {
        id: view

        Card {
            id: panel
            objectName: "tutorialTipsDialog"
            width: 650
            height: dialog.whole ? 1052 : 956
            radius: Theme.radiusSheet
            raised: true

            Image {
                id: picture
                visible: false
                source: dialog.shown.image ? "image://art/" + dialog.shown.image : ""
                mipmap: true
            }
            ShaderEffect {
                objectName: "imageContent"
                readonly property var source: picture
                readonly property real radius: 40
                readonly property size area: Qt.size(width, height)
                readonly property size part: dialog.whole ? Qt.size(1, 1) : Qt.size(508 / 640, 392 / 860)
                readonly property rect crop: dialog.whole ? Qt.rect(0, 0, 1, 1) : Qt.rect(66 / 640, 154 / 860, part.width, part.height)
                x: 24
                y: 24
                width: 602
                height: dialog.whole ? 809 : 464
                visible: picture.status === Image.Ready
                fragmentShader: "qrc:/shaders/shell/style/round.frag.qsb"
            }
            Label {
                objectName: "textTitle"
                anchors.horizontalCenter: parent.horizontalCenter
                y: 522
                text: dialog.shown.title
                font.pixelSize: 42
                font.weight: Font.Black
            }
            Label {
                objectName: "textContent"
                x: 44
                y: 592
                width: parent.width - 88
                height: 150
                text: Breaths.lay(dialog.shown.text, width / font.pixelSize)
                wrapMode: Text.Wrap
                horizontalAlignment: Text.AlignHCenter
                lineHeight: 1.2
                color: Theme.inkSoft
            }
            Rectangle {
                anchors.horizontalCenter: parent.horizontalCenter
                y: panel.height - 198
                width: number.implicitWidth + 44
                height: 42
                radius: 21
                color: Theme.tint
                Label {
                    id: number
                    objectName: "textPage"
                    anchors.centerIn: parent
                    text: dialog.pageText
                    font.pixelSize: 23
                    font.weight: Font.Black
                    color: Theme.inkAccent
                }
            }
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                y: panel.height - 132
                spacing: 20
                SoftButton {
                    objectName: "buttonPrev"
                    visible: !dialog.first
                    width: 262
                    kind: "quiet"
                    text: Texts.get("Common-TutorialTipsDialogPrev-text")
                    onClicked: dialog.Prev()
                }
                SoftButton {
                    objectName: "buttonNext"
                    width: dialog.first ? 380 : 262
                    kind: dialog.last ? "quiet" : "main"
                    text: Texts.get(dialog.last ? "Common-CLOSE-text" : "Common-TutorialTipsDialogNext-text")
                    onClicked: dialog.Next()
                }
            }
        }
    }
}
