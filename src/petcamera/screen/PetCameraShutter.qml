import QtQuick
import Velmina

// Takes a picture of him.
Pressable {
    width: 168
    height: 168
    Card { anchors.fill: parent; radius: 84; raised: true }
    Rectangle { x: 14; y: 18; width: 140; height: 140; radius: 70; color: Theme.accentDeep }
    Rectangle {
        x: 14
        y: 12
        width: 140
        height: 140
        radius: 70
        color: Theme.accentFill
        Sign { anchors.centerIn: parent; sign: "camera"; white: true; width: 72 }
    }
}
