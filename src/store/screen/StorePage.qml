import QtQuick
import Velmina

// One shelf of the shop: its poster, then the goods. The ways out and to the other him stay in reach under the awning.
Item {
    id: shelf

    property StoreScreenMain store
    property real sides
    readonly property string page: store.page
    readonly property bool gifts: page === "GiftPurchase"
    readonly property bool draws: gifts || page === "PointExchange"
    readonly property bool words: page === "TodayWord"
    readonly property bool yami: page === "IllBoy"
    readonly property string his: words || page === "PresentForBf" ? "_" + Theme.boy : "" // he himself is on its banner

    component Tool: Pressable {
        property alias sign: mark.sign
        property alias text: words.text
        width: words.width + 80
        height: 76
        Card { anchors.fill: parent; radius: 38 }
        Sign { id: mark; x: 20; anchors.verticalCenter: parent.verticalCenter; width: 34 }
        Label { id: words; x: 60; anchors.verticalCenter: parent.verticalCenter; font.pixelSize: 24; font.weight: Font.Black }
    }

    Loader {
        anchors.fill: parent
        active: shelf.page === "EncounterBoy"
        sourceComponent: EncounterShelf { store: shelf.store }
    }
    Art { // where the shelf ends early, somebody is still there
        readonly property real rest: shelf.height - (list.headerItem?.height ?? 0) - Math.ceil(list.count / (list.wide ? 1 : 2)) * list.cellHeight
        visible: list.visible && rest > 300
        width: Math.min(460, rest * .72)
        height: width * 700 / 480
        x: 375 - width / 2
        y: shelf.height - Math.min(rest - 6, height - 40)
        name: "2DCharacterImages/character_" + Theme.boy + (Theme.dark ? "_y" : "_gift")
    }
    GridView {
        id: list
        visible: shelf.page !== "EncounterBoy"
        objectName: shelf.yami ? "storeItemModelList" : shelf.draws ? "giftItemList" : shelf.words ? "todayWordList" : "presentItemList"
        readonly property bool wide: shelf.words || shelf.yami
        property bool touched: false // until then the head may still grow, and it grows upwards
        x: 30
        width: 710
        height: parent.height
        bottomMargin: 40
        cellWidth: wide ? 710 : 355
        cellHeight: shelf.words ? 638 : wide ? 316 : 470
        onMovementStarted: touched = true
        onOriginYChanged: if (!touched) Qt.callLater(positionViewAtBeginning) // qmllint disable
        model: shelf.store.goods
        Connections {
            target: shelf.store
            function onPageChanged() {
                list.touched = false
                list.positionViewAtBeginning()
            }
        }
        header: Column {
            width: 690
            spacing: 20
            topPadding: 264
            bottomPadding: 26
            Item {
                width: 690
                height: shelf.yami ? Math.max(400, list.height - 264 - 316 * list.count - 136) : 220
                Pic { anchors.fill: parent; visible: !shelf.yami; radius: 44; name: shelf.yami ? "" : "2DStoreCampaignBanners/store_" + shelf.page + shelf.his }
                Pic { // the back room, where the other him waits
                    anchors.fill: parent
                    visible: shelf.yami
                    radius: 44
                    name: shelf.yami ? "ScenarioBackgrounds/bg_store_yami" : ""
                }
                Item {
                    visible: shelf.yami
                    anchors.fill: parent
                    clip: true
                    Art {
                        x: 345 - width / 2
                        y: 20
                        width: Math.min(560, parent.height * .95)
                        height: width * 4 / 3
                        name: shelf.yami ? "2DCharacterImages/character_" + Theme.boy + "_y" : ""
                    }
                    Repeater {
                        model: 4
                        Art {
                            required property int index
                            x: [24, 122, 500, 588][index]
                            y: parent.height - [112, 98, 98, 112][index]
                            width: 92
                            height: 92
                            name: "2DStoreMerchandiseIcons/yami_effect_00" + (index + 1)
                        }
                    }
                }
            }
            Row { // what a draw can bring
                visible: shelf.draws
                spacing: 12
                Pressable {
                    objectName: "pointExchangeBaner"
                    width: shelf.gifts ? 226 : 480
                    height: 76
                    enabled: shelf.gifts
                    onClicked: shelf.store.OpenPage(Enums.StoreMenuSelection.PointExchange)
                    Card { anchors.fill: parent; radius: 38; color: Theme.dark ? Theme.card : "#FFF3D3" }
                    Art { x: 12; y: 8; width: 60; height: 60; name: "2DStoreMerchandiseIcons/reward_001" }
                    Label {
                        objectName: shelf.gifts ? "currentPointBanerText" : "currentPoint"
                        x: 78
                        anchors.verticalCenter: parent.verticalCenter
                        text: (shelf.gifts ? "" : Texts.get("Common-GiftPoint-text") + "　") + shelf.store.giftPointText
                        font.pixelSize: 30
                        font.weight: Font.Black
                    }
                    Sign { visible: shelf.gifts; x: parent.width - 48; anchors.verticalCenter: parent.verticalCenter; sign: "forward"; width: 30 }
                }
                Tool { objectName: "StoryDetailButton"; visible: shelf.gifts; sign: "info"; text: Texts.get("11-2-3StoryDetail-text"); onClicked: shelf.store.ShowStoryDetail() }
                Tool { objectName: "offerRate"; sign: "help"; text: Texts.get("11-2-3OfferRate-text"); onClicked: shelf.store.ShowOfferRate() }
            }
            StoreReminder { visible: shelf.page !== "PointExchange" } // there no love pays
        }
        delegate: Item {
            id: good
            required property var row
            // Below the awning and above the edge: only what was fully there counts as seen.
            property bool placed: false // it is made before it has its place in the list
            readonly property bool seen: placed && row.isNew && shelf.store.entered && y - list.contentY >= 170 && y + height - list.contentY <= list.height
            width: list.cellWidth - 20
            height: list.cellHeight - 22
            onSeenChanged: if (seen) shelf.store.OnSeen(row.id)
            function place() { placed = true }
            Component.onCompleted: Qt.callLater(place) // qmllint disable
            Loader {
                active: list.wide
                sourceComponent: StoreItemPanel { item: good.row; onExchange: shelf.store.Exchange(good.row.id) }
            }
            Loader {
                active: !list.wide
                sourceComponent: StoreScreenMainStoreIcon {
                    item: good.row
                    affordable: good.row.points <= shelf.store.giftPoint
                    onExchange: shelf.store.Exchange(good.row.id)
                }
            }
        }
    }
    Rectangle { // what has been moved up passes below the ways out
        x: -shelf.sides
        y: 126
        width: shelf.width + 2 * shelf.sides
        height: 170
        visible: list.visible
        opacity: Math.min(1, Math.max(0, list.contentY - list.originY) / 60)
        gradient: Gradient {
            GradientStop { position: .76; color: Theme.paper }
            GradientStop { position: 1; color: Qt.alpha(Theme.paper, 0) }
        }
    }
    StoreRoom { x: -shelf.sides; width: shelf.width + 2 * shelf.sides; height: 170; walls: false; goods: false; awning: 126 }
    Tool {
        objectName: "backCategory"
        x: 30
        y: 172
        sign: "store"
        text: Texts.get("11-2-1Shelves-text")
        onClicked: shelf.store.onClickCategorySelect()
    }
    SwitchBoyfriendRow {
        anchors.right: parent.right
        anchors.rightMargin: 30
        y: 172
        visible: shelf.page !== "PresentForBf" && shelf.page !== "EncounterBoy"
        onSwitched: shelf.store.OnSwitched()
    }
}
