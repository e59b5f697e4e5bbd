import QtQuick
import Velmina

// Whether he may know: one of the two at the end of a service's string. He waves when he hears it.
Card {
    id: ear

    property int boyfriendId
    property string name
    property alias on: toggle.checked
    signal toggled(bool on)

    width: 332
    height: 640
    radius: 48

    Item {
        x: 8
        width: 316
        height: parent.height - 158
        clip: true
        Art {
            objectName: "imageIcon"
            width: 316
            height: 421
            y: Math.max(10, parent.height - height)
            opacity: ear.on ? 1 : .45
            name: "2DCharacterImages/character_0" + ear.boyfriendId + (Theme.dark ? "_y" : ear.on ? "_wave" : "")
        }
    }
    Rectangle {
        y: parent.height - 158
        width: parent.width
        height: 4
        color: Theme.line
    }
    Label {
        objectName: "textName"
        anchors.horizontalCenter: parent.horizontalCenter
        y: parent.height - 148
        text: ear.name
        font.pixelSize: 32
        font.weight: Font.Black
    }
    Switch {
        id: toggle
        objectName: "toggleOnOff" + ear.boyfriendId
        x: 112
        y: parent.height - 88
        onToggled: ear.toggled(checked)
    }
}
