import QtQuick
import Velmina

// A small button, of which a page for developers has many.
Pressable {
    id: chip

    property string text
    property bool on: false

    width: Math.min(686, label.implicitWidth + 40)
    height: 60

    Rectangle {
        anchors.fill: parent
        radius: 20
        color: chip.on ? Theme.accent : Theme.card
        border.width: 2
        border.color: Theme.line
    }
    Label {
        id: label
        anchors.centerIn: parent
        width: Math.min(implicitWidth, chip.width - 20)
        text: chip.text
        elide: Text.ElideMiddle
        font.pixelSize: 24
        font.weight: Font.Bold
        color: chip.on ? Theme.accentInk : Theme.ink
    }
}
