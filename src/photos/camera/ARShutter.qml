import QtQuick
import Velmina

// Takes the picture, and sounds like it by itself.
Pressable {
    width: 168
    height: 168
    se: Se.None
    SoftShadow { raised: true; radius: 84 }
    Rectangle { anchors.fill: parent; radius: 84; color: "white" }
    Rectangle {
        anchors.fill: parent
        anchors.margins: 14
        radius: 70
        color: Theme.accentFill
        Art { anchors.centerIn: parent; width: 84; height: 84; name: "UI/ui_icon_heart_w" }
    }
}
