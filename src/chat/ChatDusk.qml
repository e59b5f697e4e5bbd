import QtQuick
import Velmina

// While she is led, everything but the one thing that she is to do lies in the dusk. When it is done she may look at the talk.
Item {
    id: dusk

    property int phase
    property rect way // to what she is to tap
    property real foot
    readonly property bool waits: phase >= ChatTutorial.Wait
    readonly property real far: 3000

    clip: true

    Rectangle { // its edge is so wide that it covers all around the way
        visible: !dusk.waits
        x: dusk.way.x - dusk.far
        y: dusk.way.y - dusk.far
        width: dusk.way.width + 2 * dusk.far
        height: dusk.way.height + 2 * dusk.far
        radius: Math.min(dusk.way.height, 82) / 2 + dusk.far
        color: "transparent"
        border.width: dusk.far
        border.color: Theme.scrim
    }
    Rectangle {
        objectName: "BlackPanelFooter"
        visible: dusk.waits
        opacity: dusk.phase === ChatTutorial.Wait ? 1 : 0 // the tips bring a dusk of their own
        Behavior on opacity { NumberAnimation { duration: Theme.motionTap } }
        y: dusk.foot
        width: parent.width
        height: parent.height - y
        color: Theme.scrim
    }
    InputShield {
        objectName: "BlackPanelScreen"
        width: parent.width
        height: dusk.waits ? parent.height : dusk.way.y
    }
    InputShield {
        visible: !dusk.waits
        y: dusk.way.y
        width: dusk.way.x
        height: parent.height - y
    }
    InputShield {
        visible: !dusk.waits
        x: dusk.way.x + dusk.way.width
        y: dusk.way.y
        width: parent.width - x
        height: parent.height - y
    }
}
