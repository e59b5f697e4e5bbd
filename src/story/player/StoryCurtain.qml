import QtQuick
import Velmina

// When a story has ended by itself, it closes around his face and leaves the paper of the loading indicator, from which
// the next screen comes.
Item {
    id: curtain

    property bool closes: false
    property int time: 1000
    property real hole
    readonly property real middle: height * .38

    visible: closes
    onClosesChanged: if (closes) close.restart()
    NumberAnimation { id: close; target: curtain; property: "hole"; from: curtain.height * 1.2; to: 560; duration: curtain.time * .8; easing.type: Easing.InOutCubic }

    Rectangle {
        readonly property real rim: curtain.height * 1.2
        x: curtain.width / 2 - width / 2
        y: curtain.middle - height / 2
        width: curtain.hole + 2 * rim
        height: width
        radius: width / 2
        color: "transparent"
        border.width: rim
        border.color: Theme.paper
    }
    Rectangle {
        x: curtain.width / 2 - width / 2
        y: curtain.middle - height / 2
        width: curtain.hole + 20
        height: width
        radius: width / 2
        color: "transparent"
        border.width: 12
        border.color: Theme.dark ? Theme.accent : Theme.card
    }
    Art { // his pet waits to lead her back
        x: curtain.width / 2 + 120
        y: curtain.middle + 130
        width: 230
        height: 230
        transformOrigin: Item.Bottom
        scale: curtain.closes && !close.running ? 1 : 0
        Behavior on scale { NumberAnimation { duration: curtain.time * .2; easing.type: Easing.OutBack } }
        name: Theme.ibe ? "2DPetImages/pet_01_01" : "2DPetImages/pet_00_01"
    }
}
