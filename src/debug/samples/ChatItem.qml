import QtQuick
import Velmina

// One row of the sample: a face, and words in a frame or a picture.
Item {
    id: item

    required property var row
    readonly property Item content: row.text ? words : picture

    width: ListView.view?.width ?? 0
    height: Math.max(content.height + 20, 75) + 10

    Art {
        x: item.row.mine ? item.width - width : 0
        width: 64
        height: 64
        name: item.row.icon
    }
    Rectangle {
        visible: item.row.text
        x: item.row.mine ? item.width - width - 84 : 84
        width: words.width + 20
        height: words.height + 20
        radius: 16
        color: item.row.mine ? "white" : Qt.rgba(160 / 255, 231 / 255, 90 / 255, 1)
        Label { id: words; x: 10; y: 10; text: item.row.text; color: "#333333" }
    }
    Art {
        id: picture
        visible: !item.row.text
        x: item.row.mine ? item.width - width - 84 : 84
        width: 180
        height: 180
        name: item.row.image
    }
}
