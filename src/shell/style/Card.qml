import QtQuick
import Velmina

// A sheet with a soft shadow. Children lie on it.
Item {
    id: card

    property alias color: face.color
    property alias radius: face.radius
    property alias border: face.border
    property bool raised: false
    property bool flat: false
    default property alias items: face.data

    SoftShadow {
        visible: !card.flat
        raised: card.raised
        radius: face.radius
    }
    Rectangle {
        id: face
        anchors.fill: parent
        radius: Theme.radiusCard
        color: Theme.card
    }
}
