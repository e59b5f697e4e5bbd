import QtQuick
import Velmina

// The day that the prints below it are from.
Item {
    id: day

    required property var row

    width: 750
    height: 70
    Item {
        x: 28
        width: 230
        height: 50
        Rectangle {
            anchors.fill: parent
            rotation: -1.5
            antialiasing: true
            color: Theme.accentFill
            opacity: Theme.dark ? .55 : .3
        }
        Label {
            objectName: "dateText"
            anchors.centerIn: parent
            text: day.row.text
            font.pixelSize: 29
            font.weight: Font.Black
        }
    }
}
