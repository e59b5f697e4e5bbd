import QtQuick
import Velmina

// The counter: he behind it with a word for every customer, the doors to the shelves below.
Item {
    id: menu

    property StoreScreenMain store
    property real sides // free space beside the shop, in a wide window
    readonly property real counter: height - 776
    readonly property var doors: [
        ["PresentForBf", "item_007", "bfPresent", "11-2-1MenuPresentForBf-text"],
        ["PetRelated", Theme.ibe ? "exchange_005" : "exchange_002", "petPresent", "11-2-1MenuPetRelated-text"],
        ["TodayWord", "word" + Theme.boy + "_001", "todayWord", "11-2-1MenuTodayWord-text"],
        ["PointExchange", "reward_005", "pointExchange", "11-2-1MenuPointExchange-text"],
        ["EncounterBoy", Theme.ibe ? "boy_001" : "boy_002", "encounterBoy", "11-2-1MenuEncounterBoy-text"],
        ["IllBoy", "yami_effect_003", "illBoy", "11-2-1MenuIllBoy-text"]
    ]

    objectName: "category"

    Art {
        id: he
        readonly property real place: menu.counter - 150
        x: -14
        width: Math.min(450, place * .86)
        height: width * 4 / 3
        y: menu.counter - Math.min(height - 8, place + 24)
        name: "2DCharacterImages/character_" + Theme.boy + (Theme.dark ? "_y" : "_wave")
        SequentialAnimation on scale {
            running: menu.visible
            loops: 6 // then he stands still, and with him the screen
            NumberAnimation { to: 1.012; duration: 1500; easing.type: Easing.InOutSine }
            NumberAnimation { to: 1; duration: 1700; easing.type: Easing.InOutSine }
        }
    }
    Card { // he greets her; which love pays first stands on the shelves
        objectName: "greeting"
        x: 424
        y: Math.max(190, he.y + he.height * .3)
        width: 306
        height: hint.height + 44
        radius: 36
        Rectangle { x: -8; y: parent.height / 2 - 14; width: 34; height: 34; radius: 9; rotation: 45; color: Theme.card }
        Label {
            id: hint
            objectName: "greetingText"
            x: 28
            y: 22
            width: 262
            text: Texts.get("11-2-1Greeting" + Theme.boy + (Theme.dark ? "_y" : "") + "-text")
            fontSizeMode: Text.HorizontalFit
            font.pixelSize: 25
            font.weight: Font.Bold
            lineHeight: 1.22
        }
    }
    Rectangle {
        x: -menu.sides
        y: menu.counter
        width: menu.width + 2 * menu.sides
        height: 1100
        color: Theme.paperDeep
        Rectangle { width: parent.width; height: 26; color: Qt.tint(Theme.paperDeep, Qt.alpha(Theme.gold, Theme.dark ? .2 : .5)) }
        Rectangle { y: 26; width: parent.width; height: 10; color: Theme.ink; opacity: .12 }
    }
    Pressable {
        objectName: "giftPurchase"
        x: 30
        y: menu.counter + 52
        width: 690
        height: 200
        onClicked: menu.store.OpenPage(Enums.StoreMenuSelection.GiftPurchase)
        SoftShadow { radius: 40 }
        Pic { anchors.fill: parent; radius: 40; dims: true; name: "2DStoreCampaignBanners/store_GiftPurchase" }
    }
    Grid {
        x: 30
        y: menu.counter + 272
        columns: 3
        spacing: 18
        Repeater {
            model: menu.doors
            Pressable {
                id: door
                required property var modelData
                objectName: modelData[2]
                width: 218
                height: 158
                onClicked: menu.store.OpenPage(Enums.StoreMenuSelection[modelData[0]])
                Card { anchors.fill: parent; radius: 36 }
                Art {
                    anchors.horizontalCenter: parent.horizontalCenter
                    y: 10
                    width: 96
                    height: 96
                    name: "2DStoreMerchandiseIcons/" + door.modelData[1]
                }
                Label {
                    x: 10
                    y: 110
                    width: parent.width - 20
                    horizontalAlignment: Text.AlignHCenter
                    text: Texts.get(door.modelData[3])
                    font.pixelSize: 24
                    font.weight: Font.Black
                    fontSizeMode: Text.HorizontalFit
                    minimumPixelSize: 16
                }
            }
        }
    }
    Label {
        objectName: "headsUpText"
        x: 30
        y: menu.counter + 626
        width: 690
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.Wrap
        text: Texts.get("11-2-1HeadsUp-text")
        font.pixelSize: 17
        color: Theme.inkSoft
    }
    Pressable {
        objectName: "regulationAndStockButton"
        anchors.horizontalCenter: parent.horizontalCenter
        y: menu.counter + 684
        width: lawText.width + 60
        height: 60
        onClicked: menu.store.ShowRegulation()
        Label {
            id: lawText
            anchors.centerIn: parent
            text: Texts.get("11-2-1Law-text")
            font.pixelSize: 22
            font.weight: Font.Bold
            font.underline: true
            color: Theme.inkSoft
        }
    }
}
