import QtQuick
import Velmina

Rectangle {
    id: bar

    property real value: 0 // 0..1
    property color fill: Theme.accent
    property bool glides: true // without it the bar is always where a number beside it says

    width: 380
    height: 24
    radius: height / 2
    color: Qt.alpha(Theme.ink, .14)

    Rectangle {
        readonly property real part: Math.max(0, Math.min(1, bar.value || 0))
        visible: part > 0
        width: Math.max(height, parent.width * part)
        height: parent.height
        radius: height / 2
        color: bar.fill
        Behavior on width { enabled: bar.glides; NumberAnimation { duration: Theme.motionSlide; easing.type: Easing.OutCubic } }
        Rectangle {
            x: 10
            y: 4
            width: Math.max(0, parent.width - 20)
            height: 5
            radius: 3
            color: "white"
            opacity: .55
        }
    }
}
