import QtQuick
import Velmina

// Why she sees his pet alone.
Rectangle {
    property alias text: label.text

    width: label.implicitWidth + 52
    height: 54
    radius: 27
    color: Theme.dark ? Theme.card : "#F7FFFFFF"

    Label {
        id: label
        anchors.centerIn: parent
        text: Texts.get("7-1-1PetCameraAway-text")
        font.pixelSize: 25
        font.weight: Font.Bold
    }
}
