import QtQuick
import Velmina

// A check box whose label can be tapped too.
Row {
    id: row

    property bool on: false
    property string text
    signal boxTapped
    signal textTapped

    height: 64
    spacing: 16

    Pressable {
        objectName: "toggleBox"
        width: 64
        height: 64
        clickTime: 0
        locksInput: false
        se: Se.None
        onTapped: row.boxTapped()

        Rectangle {
            anchors.centerIn: parent
            width: 48
            height: 48
            radius: 17
            color: row.on ? Theme.accent : Theme.paper
            border.width: row.on ? 0 : 4
            border.color: Theme.dark ? Theme.inkSoft : Theme.line
            Behavior on color { ColorAnimation { duration: Theme.motionTap } }

            Sign {
                anchors.centerIn: parent
                sign: "check"
                white: true
                width: 32
                scale: row.on ? 1 : 0
                Behavior on scale { NumberAnimation { duration: Theme.motionDialogOut; easing.type: Easing.OutBack } }
            }
        }
    }
    AnimatedButton {
        objectName: "toggleText"
        width: words.implicitWidth
        height: 64
        clickTime: 0
        locksInput: false
        onTapped: row.textTapped()

        Label {
            id: words
            anchors.verticalCenter: parent.verticalCenter
            text: row.text
            font.pixelSize: 27
        }
    }
}
