import QtQuick
import Velmina

// A round button with one sign. "tint" on cards, "card" over pictures, "main" in the accent colour, "plain" without ground.
Pressable {
    id: button

    property alias sign: face.sign
    property string kind: "tint"
    readonly property bool main: kind === "main"

    width: 72
    height: width
    opacity: enabled ? 1 : .45

    SoftShadow {
        visible: button.kind === "card"
        radius: height / 2
    }
    Rectangle {
        visible: button.main
        y: 6
        width: parent.width
        height: width
        radius: width / 2
        color: Theme.accentDeep
    }
    Rectangle {
        anchors.fill: parent
        radius: width / 2
        color: button.main ? Theme.accentFill : button.kind === "card" ? Theme.card : button.kind === "tint" ? Theme.tint : "transparent"
        Sign {
            id: face
            anchors.centerIn: parent
            width: Math.round(button.width * (button.kind === "plain" ? .6 : .53))
            white: Theme.dark || button.main
        }
    }
}
