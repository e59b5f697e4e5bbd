import QtQuick
import Velmina

// The paw that opens the menu at the foot.
Pressable {
    id: toggle
    property bool on: false
    width: 92
    height: 92
    Card { anchors.fill: parent; radius: 46 }
    Art {
        anchors.centerIn: parent
        width: toggle.on ? 92 : 60
        height: width
        name: "UI/footer_petcamera_" + Theme.boy + (Theme.dark ? "_y" : "") + (toggle.on ? "_2" : "_1")
        Behavior on width { NumberAnimation { duration: Theme.motionDialogOut; easing.type: Easing.OutBack } }
    }
}
