import QtQuick
import Velmina

// A row of item icons on their plates.
Row {
    id: row

    property var icons: []
    property bool wide: true // four places instead of five

    spacing: wide ? 16 : 12

    Repeater {
        model: row.icons

        ItemPlace {
            required property var modelData
            width: row.wide ? 124 : 100
            icon: modelData.icon
            plate: modelData.plate
        }
    }
}
