import QtQuick
import Velmina

// A new day, or a message that he took back.
Item {
    id: row

    required property string time
    required property string words

    width: ListView.view ? ListView.view.width : 750
    height: 82

    Rectangle {
        anchors.centerIn: parent
        anchors.verticalCenterOffset: 4
        width: Math.min(label.implicitWidth, 620) + 64
        height: 44
        radius: 22
        color: Theme.dark ? Theme.card : "#B3FFFFFF"
        Label {
            id: label
            anchors.centerIn: parent
            width: Math.min(implicitWidth, 620)
            elide: Text.ElideRight
            text: row.words ? row.words + "  " + row.time : row.time
            font.pixelSize: 22
            font.weight: Font.Bold
            color: Theme.inkSoft
        }
    }
}
