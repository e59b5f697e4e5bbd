import QtQuick
import Velmina

// Somebody is speaking.
Row {
    id: bars

    spacing: 6
    height: 44

    Repeater {
        model: [[14, 34, 230], [24, 44, 310], [12, 30, 260]] // from, to, milliseconds

        Rectangle {
            id: bar
            required property var modelData
            anchors.verticalCenter: parent?.verticalCenter
            width: 9
            height: modelData[0]
            radius: width / 2
            color: Theme.accentInk
            SequentialAnimation on height {
                running: bars.visible
                loops: Animation.Infinite
                NumberAnimation { to: bar.modelData[1]; duration: bar.modelData[2]; easing.type: Easing.InOutSine }
                NumberAnimation { to: bar.modelData[0]; duration: bar.modelData[2]; easing.type: Easing.InOutSine }
            }
        }
    }
}
