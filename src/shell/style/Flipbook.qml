import QtQuick
import Velmina

// A few pictures shown in turn; all of them stay loaded, so that none flickers.
Item {
    id: book

    property var names: []
    property int current: 0
    property bool mirror: false

    Repeater {
        model: book.names
        Art {
            required property int index
            required property string modelData
            anchors.fill: parent
            visible: index === book.current
            name: modelData
            mirror: book.mirror
        }
    }
}
