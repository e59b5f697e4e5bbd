import QtQuick
import Velmina

// A row of item icons on their plates.
Row {
    id: row

    property var icons: []
    property bool wide: true // four places instead of five
    readonly property real size: wide ? 124 : 100

    spacing: wide ? 16 : 12

    Repeater {
        model: row.icons

        Item {
            id: place
            required property var modelData
            objectName: "itemPlace"
            width: row.size
            height: row.size

            Art {
                anchors.fill: parent
                name: place.modelData.plate || "UI/gift_item_plate_001"
            }
            Art {
                visible: name
                anchors.centerIn: parent
                width: parent.width * .7
                height: width
                name: place.modelData.icon
            }
        }
    }
}
