import QtQuick
import Velmina

Item {
    id: panel

    required property var row

    x: Theme.spaceEdge
    width: 750 - 2 * Theme.spaceEdge
    height: 60

    Label {
        objectName: "chapterText"
        x: 6
        anchors.verticalCenter: parent.verticalCenter
        text: panel.row.title
        font.pixelSize: 38
        font.weight: Font.Black
    }
}
