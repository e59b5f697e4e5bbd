import QtQuick
import Velmina

EncounterBoyItemList {
    id: shelf

    property StoreScreenMain store

    playMoviePanel: panel
    onVisibleChanged: if (visible) Init()

    Repeater { // nobody left to meet: both are here
        model: shelf.boys.length && shelf.boys.every(him => him.note) ? shelf.boys : []
        Art {
            required property int index
            required property var modelData
            x: index ? 340 : 20
            y: shelf.height - height * .86
            width: 390
            height: 520
            name: "2DCharacterImages/character_0" + modelData.id + (Theme.dark ? "_y" : "_wave")
        }
    }
    ListView {
        objectName: "encountBoyComponent"
        x: 30
        width: 710
        height: parent.height
        bottomMargin: 40
        spacing: 24
        header: Item { width: 690; height: 348; StoreReminder { y: 264 } }
        model: shelf.boys
        delegate: EncounterBoyItem {
            required property var modelData
            him: modelData
            space: Math.max(850, shelf.height - 348 - 200 - 40)
            onBuy: shelf.onClickBuyButton(him.id)
            onVoice: shelf.PlayIntroVoice(him.id)
            onMovie: shelf.onClickMovieBtn(him.id)
        }
    }
    MoviePanel {
        id: panel
        parent: shelf.store
        anchors.fill: parent
        z: 500
    }
}
