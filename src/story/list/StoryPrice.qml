import QtQuick
import Velmina

// What an episode costs: a coin and a number, the free mark, or nothing when it is hers.
Item {
    id: price

    property int cost: -1
    property string coin: "currency_ring"

    width: 126
    height: 52

    Art {
        objectName: "freeImage"
        visible: price.cost === 0
        width: 108
        height: 52
        name: "UI/story_free"
    }
    Row {
        objectName: "costObj"
        visible: price.cost > 0
        spacing: 6

        Art {
            width: 50
            height: 50
            name: "UI/" + price.coin
        }
        Label {
            objectName: "costText"
            anchors.verticalCenter: parent.verticalCenter
            width: Math.min(implicitWidth, price.width - 56)
            text: price.cost
            fontSizeMode: Text.HorizontalFit
            font.pixelSize: 34
            font.weight: Font.Black
        }
    }
}
