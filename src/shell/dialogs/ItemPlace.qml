import QtQuick
import Velmina

// An item on its plate.
Art {
    id: place

    property string icon
    property string plate

    objectName: "itemPlace"
    height: width
    name: plate || "UI/gift_item_plate_001"

    Art {
        visible: name
        anchors.centerIn: parent
        width: place.width * .72
        height: width
        name: place.icon
    }
}
