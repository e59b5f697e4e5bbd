import QtQuick
import Velmina

// He is typing, or something takes its time.
Row {
    id: dots

    property color color: Theme.accent
    property real size: 16

    spacing: size * .75
    Repeater {
        model: 3
        Rectangle {
            id: dot
            required property int index
            width: dots.size
            height: width
            radius: width / 2
            color: dots.color
            opacity: .35
            SequentialAnimation {
                running: dots.visible // hidden ones would have the whole window drawn for nothing
                loops: Animation.Infinite
                PauseAnimation { duration: 140 * dot.index }
                ParallelAnimation {
                    NumberAnimation { target: dot; property: "y"; to: -dots.size * .45; duration: 220; easing.type: Easing.OutQuad }
                    NumberAnimation { target: dot; property: "opacity"; to: 1; duration: 220 }
                }
                ParallelAnimation {
                    NumberAnimation { target: dot; property: "y"; to: 0; duration: 260; easing.type: Easing.InOutQuad }
                    NumberAnimation { target: dot; property: "opacity"; to: .35; duration: 260 }
                }
                PauseAnimation { duration: 140 * (3 - dot.index) }
            }
        }
    }
}
