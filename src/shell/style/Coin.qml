import QtQuick
import Velmina

// A balance: currency_paid_love, currency_free_love, currency_ring or currency_chain, and how much of it she has.
Pressable {
    id: coin

    property string art
    property string amount
    property bool plus: false // leads to the store

    width: 150
    height: 54

    Rectangle {
        x: 16
        y: 4
        width: parent.width - 16
        height: 46
        radius: 23
        color: Theme.dark ? Theme.card : "#F2FFFFFF"
    }
    Art {
        width: 54
        height: 54
        name: coin.art ? "UI/" + coin.art : ""
    }
    Label {
        x: 60
        width: coin.width - x - (coin.plus ? 44 : 14)
        anchors.verticalCenter: parent.verticalCenter
        text: coin.amount
        font.pixelSize: 26
        font.weight: Font.Black
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 16
    }
    Rectangle {
        visible: coin.plus
        x: parent.width - 40
        y: 10
        width: 34
        height: 34
        radius: 17
        color: Theme.accentFill
        Sign {
            anchors.centerIn: parent
            sign: "plus"
            white: true
            width: 20
        }
    }
}
