import QtQuick
import Velmina

PickerContentRowController {
    id: reel

    property real slide: 0 // a share of a line that the wheel has still to turn

    width: 240
    height: 390
    onTurned: direction => {
        if (!direction) return
        turning.from = -direction
        turning.restart()
    }

    NumberAnimation { id: turning; target: reel; property: "slide"; to: 0; duration: 130; easing.type: Easing.OutCubic }

    component Grip: MouseArea { // drags it
        property real from
        property bool pulls

        function letGo() {
            turning.from = reel.slide
            turning.restart()
        }

        onPressed: mouse => {
            from = mouse.y
            pulls = false
        }
        onPositionChanged: mouse => {
            let way = (mouse.y - from) / 82
            if (!pulls && Math.abs(way) < .15) return
            pulls = true
            reel.ButtonUp()
            for (; Math.abs(way) > .5; way = (mouse.y - from) / 82) {
                from += way > 0 ? 82 : -82
                reel.MoveIndex(way > 0)
            }
            turning.stop()
            reel.slide = way
        }
        onReleased: letGo()
        onCanceled: letGo()
    }

    // All above the chosen line turns the wheel up, all below it down.
    component Step: Item {
        id: step
        property bool forward
        z: 1
        width: reel.width
        height: 151

        Sign {
            anchors.horizontalCenter: parent.horizontalCenter
            y: (step.forward ? 35 : parent.height - 35) - height / 2
            width: area.pressed ? 34 : 40
            sign: "forward"
            rotation: step.forward ? -90 : 90
            opacity: area.pressed ? .6 : 1
        }
        Grip {
            id: area
            objectName: step.forward ? "up" : "down"
            anchors.fill: parent
            onPressed: reel.ButtonDown(step.forward)
            onReleased: reel.ButtonUp()
            onCanceled: reel.ButtonUp()
        }
    }

    Step { forward: true }
    Grip { y: 151; z: 1; width: reel.width; height: 88 }
    Rectangle {
        y: 70
        width: parent.width
        height: 250
        radius: 40
        color: Theme.paper
        clip: true

        Rectangle {
            x: 14
            y: 81
            width: parent.width - 28
            height: 88
            radius: 30
            color: Theme.card
            border.width: 4
            border.color: Theme.accent
        }
        Repeater {
            model: reel.lines

            Label {
                required property int index
                required property var modelData
                readonly property real place: index - 1 + reel.slide // -1 above, 0 in the middle, 1 below
                objectName: modelData.name
                anchors.horizontalCenter: parent?.horizontalCenter
                y: 125 + place * 82 - height / 2
                text: modelData.text
                font.pixelSize: 40
                font.weight: Font.Black
                scale: 1 - Math.min(1, Math.abs(place)) * .25
                opacity: 1 - Math.min(1, Math.abs(place)) * .8
            }
        }
    }
    Step { y: parent.height - height; forward: false }
}
