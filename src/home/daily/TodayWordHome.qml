import QtQuick
import Velmina

// He is in full light, and his postcard comes up below him, a little askew.
TodayWordHome {
    id: popup

    property real typed: 0 // how much of the word is written, 0..1
    readonly property string words: Breaths.lay(word, 19)
    readonly property int letters: Math.ceil(typed * words.length)

    function markup(text) { return text.replace(/&/g, "&amp;").replace(/</g, "&lt;").replace(/\n/g, "<br>") }

    dialogUiView: view

    AnimatedView {
        id: view
        anchors.fill: parent
        showOnEnable: false
        showTime: 620
        hideTime: 220
        onShown: writing.start()

        NumberAnimation { id: writing; target: popup; property: "typed"; to: 1; duration: popup.words.length * 42 }

        Rectangle { // the foot of the home screen steps back; his face stays clear
            y: popup.height - 830
            width: parent.width
            height: 830
            opacity: view.visibility
            gradient: Gradient {
                GradientStop { position: 0; color: Qt.alpha(Theme.paperDeep, 0) }
                GradientStop { position: .3; color: Qt.alpha(Theme.paperDeep, .95) }
                GradientStop { position: 1; color: Theme.paperDeep }
            }
        }
        CanvasSafeArea {
            id: area

            Card {
                id: postcard
                x: 65
                y: area.height - 654 + (1 - view.motion) * 800
                width: 620
                height: 398
                radius: 40
                raised: true
                rotation: -2.5 + (1 - view.motion) * 14
                Pic {
                    objectName: "imageBoy"
                    x: 14
                    y: 14
                    width: 592
                    height: 370
                    radius: 30
                    name: popup.image
                }
            }
            Card {
                x: 32
                y: area.height - 216
                width: 686
                height: 182
                radius: 44
                raised: true
                opacity: popup.letters ? view.visibility : 0
                Behavior on opacity { enabled: view.showing; NumberAnimation { duration: Theme.motionDialogOut } }
                Rectangle { x: 510; y: -14; width: 40; height: 40; radius: 8; rotation: 45; color: Theme.card }
                Label { // laid out as a whole from the first letter on, so that nothing moves while he speaks
                    objectName: "textWord"
                    x: 40
                    width: parent.width - 80
                    height: parent.height
                    verticalAlignment: Text.AlignVCenter
                    wrapMode: Text.Wrap
                    lineHeight: popup.words.split("\n").length > 2 ? 1.08 : 1.25
                    textFormat: Text.StyledText
                    text: popup.markup(popup.words.slice(0, popup.letters)) + "<font color=\"#00000000\">" + popup.markup(popup.words.slice(popup.letters)) + "</font>"
                    font.pixelSize: 31
                    font.weight: Font.Bold
                    fontSizeMode: Text.Fit
                    minimumPixelSize: 22
                }
            }
        }
    }
    MouseArea { // also while it is still on its way
        objectName: "button"
        anchors.fill: parent
        onClicked: popup.Close()
    }
}
