import QtQuick
import Velmina

// A ring that opens and a few sparks that fly off it.
TouchEffectController {
    id: ripple

    readonly property real done: frame / frames
    readonly property real opened: 1 - (1 - done) * (1 - done) * (1 - done)

    opacity: done < .5 ? 1 : 2 * (1 - done)

    Rectangle {
        x: -width / 2
        y: x
        width: 24 + 76 * ripple.opened
        height: width
        radius: width / 2
        color: "transparent"
        border.width: 1 + 7 * (1 - ripple.done)
        border.color: Theme.accent
        opacity: .55
    }
    Repeater {
        model: 6
        Rectangle {
            required property int index
            readonly property real angle: index * Math.PI / 3 + .4
            readonly property real way: 18 + (index % 2 ? 50 : 38) * ripple.opened
            x: Math.cos(angle) * way - width / 2
            y: Math.sin(angle) * way - width / 2
            width: (index % 2 ? 13 : 9) * (1 - ripple.done * .7)
            height: width
            radius: width / 2
            color: index % 2 ? Theme.gold : "white"
            border.width: 1
            border.color: Qt.alpha(Theme.accent, .5)
        }
    }
}
