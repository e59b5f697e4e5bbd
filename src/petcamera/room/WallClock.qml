import QtQuick
import QtQuick3D
import Velmina

// A face with hands that go, over the painted one of the clock on his wall.
Node {
    id: clock

    property int minute // of the day
    property color face

    component Hand: Node {
        id: hand
        property real turned
        property real length
        z: .3
        eulerRotation.z: -turned
        Model {
            source: "#Cube"
            y: hand.length / 2 - .4
            scale: Qt.vector3d(.011, hand.length / 100, .003)
            materials: Toon { baseColor: "#5b4038" }
        }
    }

    Model {
        source: "#Cylinder"
        eulerRotation.x: 90
        scale: Qt.vector3d(.187, .001, .187)
        materials: Toon { baseColor: clock.face }
    }
    Hand { turned: clock.minute / 2; length: 5.5 }
    Hand { turned: clock.minute * 6; length: 7.9 }
}
