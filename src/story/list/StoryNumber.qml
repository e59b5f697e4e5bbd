import QtQuick
import Velmina

// Which episode it is. Its numbers are wide letters and move together.
Row {
    id: line

    property string number
    property int weight: Font.Black
    property color color: "white"

    objectName: "episodeNo"
    Repeater {
        model: line.number.split(/([０-９]+)/)
        Label {
            id: part
            required property int index
            required property string modelData
            readonly property real air: index % 2 ? 10 : 0

            text: modelData
            font.pixelSize: 24
            font.letterSpacing: -part.air
            font.weight: line.weight
            color: line.color
            transform: Translate { x: -part.air / 2 }
        }
    }
}
