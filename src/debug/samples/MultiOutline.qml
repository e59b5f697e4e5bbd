import QtQuick

// Copies of a graphic in one colour, moved in all directions, make an outline below it.
Item {
    id: outline

    required property Component graphic // with a colour of its own
    property int _amount: 8
    property color _color: "white"
    property real _offset: 3

    implicitWidth: face.implicitWidth
    implicitHeight: face.implicitHeight

    Repeater {
        model: Math.max(0, outline._amount)
        Loader {
            required property int index
            readonly property real angle: 2 * Math.PI * index / outline._amount
            objectName: "copy_" + index
            x: Math.cos(angle) * outline._offset
            y: -Math.sin(angle) * outline._offset // angles turn upwards
            sourceComponent: outline.graphic
            onLoaded: item.color = Qt.binding(() => outline._color)
        }
    }
    Loader {
        id: face
        objectName: "face"
        sourceComponent: outline.graphic
    }
}
