import QtQuick
import Velmina

// Where to tap: a ring breathes around the place, and a hand swings towards it.
Item {
    id: guide

    property point showPosition
    property real ringSize: 0        // side of the ring's square, its glow included; 0: no ring
    property real destination: 50    // travel of the hand; 0: no hand
    property real handRotation: 225  // 0 points up from below, then against the clock: 225 down from the left, 270 to the right
    property bool animateX: false    // swings sideways, to show a swipe
    property int duration: 500       // of one way; 0: it stays where it is

    Art {
        objectName: "howaImageRectBase"
        visible: guide.ringSize > 0
        width: guide.ringSize * .7
        height: width
        x: guide.showPosition.x - width / 2
        y: guide.showPosition.y - height / 2
        name: "UI/tutorial_ring"
        SequentialAnimation on scale {
            loops: Animation.Infinite
            NumberAnimation { from: 1; to: 1.09; duration: 620; easing.type: Easing.InOutSine }
            NumberAnimation { to: 1; duration: 620; easing.type: Easing.InOutSine }
        }
    }
    Item {
        objectName: "handImageRect"
        visible: guide.destination > 0
        x: guide.showPosition.x
        y: guide.showPosition.y
        rotation: -guide.handRotation
        Art {
            objectName: "handImageRectBase"
            property real way
            width: 150
            height: 150
            x: -60 + (guide.animateX ? (way - .5) * guide.destination * 4 : 0)
            y: guide.animateX ? 0 : Math.max(22, guide.ringSize * .3) + way * guide.destination * .6
            name: "UI/tutorial_hand"
            SequentialAnimation on way {
                running: guide.duration > 0
                loops: Animation.Infinite
                NumberAnimation { from: 0; to: 1; duration: Math.max(120, guide.duration); easing.type: Easing.InOutSine }
                NumberAnimation { to: 0; duration: Math.max(120, guide.duration); easing.type: Easing.InOutSine }
            }
        }
    }
}
