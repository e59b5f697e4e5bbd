import QtQuick
import Velmina

// One still, as large as the screen. His voice comes with it.
Item {
    id: panel

    property string still // "<group>/<name>"; none: closed
    readonly property bool shown: still
    signal closeTapped

    visible: opacity > 0
    opacity: shown ? 1 : 0
    onStillChanged: if (still) picture.name = still // stays while it fades
    Behavior on opacity { NumberAnimation { duration: Theme.motionDialogIn } }

    InputShield { anchors.fill: parent }
    Rectangle { anchors.fill: parent; color: Theme.dark ? "black" : Theme.outline }
    Art {
        id: picture
        objectName: "imageStill"
        anchors.fill: parent
        scale: panel.shown ? 1 : 1.08
        fillMode: width * 16 > height * 9 + 16 ? Image.PreserveAspectFit : Image.PreserveAspectCrop // a wider window sees all of it
        Behavior on scale { NumberAnimation { duration: 420; easing.type: Easing.OutCubic } }
    }
    CanvasSafeArea {
        SignButton {
            objectName: "buttonClose"
            x: 638
            y: 20
            width: 88
            kind: "card"
            sign: "close"
            onClicked: panel.closeTapped()
        }
    }
}
