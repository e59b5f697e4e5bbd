import QtQuick
import Velmina

// Twelve petals, the lit one moving on every 0.02 seconds a step.
Item {
    id: spinner

    property int frame: 0

    width: 96
    height: 96

    Repeater {
        model: 12

        Rectangle {
            id: petal
            required property int index
            readonly property real age: ((spinner.frame / 4 - index) % 12 + 12) % 12
            x: 42
            y: 4
            width: 12
            height: 26
            radius: 6
            color: Theme.accent
            opacity: 1 - age / 13
            transform: Rotation { origin.x: 6; origin.y: 44; angle: petal.index * 30 }
        }
    }
    Timer {
        running: spinner.visible
        repeat: true
        interval: 20
        onTriggered: spinner.frame = (spinner.frame + 1) % 48
    }
}
