import QtQuick
import Velmina

// The question lies low, so that she looks at him while she decides.
AdvOvixSkiplogManager {
    id: page

    property bool shown: false

    visible: dusk.opacity > 0

    InputShield { anchors.fill: parent }
    Rectangle {
        id: dusk
        anchors.fill: parent
        opacity: page.shown ? 1 : 0
        Behavior on opacity { NumberAnimation { duration: Theme.motionDialogIn } }
        gradient: Gradient {
            GradientStop { position: .25; color: Qt.alpha(Theme.scrim, 0) }
            GradientStop { position: .75; color: Theme.scrim }
        }
    }
    CanvasSafeArea {
        id: area
        opacity: dusk.opacity

        DialogPanel {
            objectName: "skipView"
            x: (area.width - width) / 2
            y: area.height - height - 28 + (1 - dusk.opacity) * 60
            closable: true
            onCloseTapped: page.OnTapBack()
            buttons: [
                DialogButton { objectName: "cancelButton"; kind: "quiet"; text: Texts.get("Common-CANCEL-text"); se: Se.Cancel; onClicked: page.OnTapBack() },
                DialogButton { objectName: "okButton"; text: Texts.get("Common-OK-text"); se: Se.Ok; onClicked: page.OnTapSkipOK() }
            ]
            DialogText { kind: "heading"; words: Texts.get("6-2-1SkipConfirmation-text") }
        }
    }
}
