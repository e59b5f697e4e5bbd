import QtQuick
import QtQuick.Templates as T
import Velmina

T.Switch {
    id: toggle

    containmentMask: FingerArea { around: toggle }

    implicitWidth: 108
    implicitHeight: 60
    opacity: enabled ? 1 : .45
    indicator: Rectangle {
        anchors.fill: parent
        radius: height / 2
        color: toggle.checked ? Theme.accent : Qt.alpha(Theme.ink, .14)
        Behavior on color { ColorAnimation { duration: Theme.motionDialogOut } }
        Rectangle {
            x: toggle.checked ? parent.width - width - 6 : 6
            y: 6
            width: toggle.pressed ? 54 : 48
            height: 48
            radius: 24
            color: "white"
            Behavior on x { NumberAnimation { duration: Theme.motionDialogOut; easing.type: Easing.OutBack } }
            Behavior on width { NumberAnimation { duration: Theme.motionTap } }
        }
    }
}
