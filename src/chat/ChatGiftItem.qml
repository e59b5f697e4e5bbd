import QtQuick
import Velmina

// One thing out of a gift, on the frame of its rarity; a tap tells its name. What she had already was exchanged.
Pressable {
    id: item

    property int rarity: 0
    property string icon
    property int exchanged: 0 // how much of the other thing instead
    property string substitute

    Art { objectName: "imageBg"; anchors.fill: parent; name: "UI/gift_rarity_00" + item.rarity }
    Art {
        objectName: "imageIcon"
        anchors.centerIn: parent
        width: item.width * .8
        height: width
        opacity: item.exchanged ? .45 : 1
        name: item.icon
    }
    Rectangle {
        objectName: "objExchangeLove"
        visible: item.exchanged
        anchors.horizontalCenter: parent.horizontalCenter
        y: -height * .3
        width: love.implicitWidth + 26
        height: 40
        radius: 20
        color: Theme.card
        Row {
            id: love
            anchors.centerIn: parent
            spacing: 4
            Art { width: 28; height: 28; name: item.substitute }
            Label { objectName: "textExchangeNum"; text: item.exchanged; font.pixelSize: 22; font.weight: Font.Black }
        }
    }
}
