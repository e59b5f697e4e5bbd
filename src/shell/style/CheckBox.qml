import QtQuick
import QtQuick.Templates as T
import Velmina

T.CheckBox {
    id: box

    containmentMask: FingerArea { around: box }

    implicitWidth: implicitContentWidth
    implicitHeight: 60
    opacity: enabled ? 1 : .45
    indicator: Rectangle {
        y: 6
        width: 48
        height: 48
        radius: 17
        color: box.checked ? Theme.accent : Theme.paper
        border.width: box.checked ? 0 : 4
        border.color: Theme.line
        Sign {
            anchors.centerIn: parent
            sign: "check"
            white: true
            width: 32
            scale: box.checked ? 1 : 0
            Behavior on scale { NumberAnimation { duration: Theme.motionDialogOut; easing.type: Easing.OutBack } }
        }
    }
    contentItem: Label {
        leftPadding: 64
        verticalAlignment: Text.AlignVCenter
        text: box.text
        wrapMode: Text.Wrap
        font.pixelSize: 27
    }
}
