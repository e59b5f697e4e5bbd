import QtQuick
import Velmina

// Everything that has no tab of its own, as large friendly tiles.
EtcScreenMain {
    id: etc

    bannerManager: banners

    component Tile: Pressable {
        id: tile
        property string art
        property string sign
        property string title
        property bool fresh: false
        property int place: 0

        width: (menu.width - menu.columnSpacing) / 2
        height: 150
        opacity: etc.entered ? 1 : 0
        Behavior on opacity { SequentialAnimation {
            PauseAnimation { duration: 40 * tile.place }
            NumberAnimation { duration: Theme.motionDialogIn }
        } }

        Card {
            anchors.fill: parent
            Rectangle {
                x: 22
                anchors.verticalCenter: parent.verticalCenter
                width: 104
                height: 104
                radius: 34
                color: Theme.tint
                Art {
                    anchors.centerIn: parent
                    width: 72
                    height: 72
                    name: tile.art
                }
                Sign {
                    anchors.centerIn: parent
                    width: 58
                    sign: tile.sign
                }
            }
            Label {
                x: 144
                width: parent.width - x - 18
                anchors.verticalCenter: parent.verticalCenter
                text: tile.title
                wrapMode: Text.Wrap
                font.weight: Font.Black
                lineHeight: 1.1
            }
        }
        Art {
            visible: tile.fresh
            x: parent.width - 70
            y: -22
            width: 80
            height: 80
            name: "UI/ui_new"
        }
    }

    Paper {
        anchors.fill: parent
        signs: true
    }
    CanvasSafeArea {
        id: area

        // He looks over the tab bar where the tiles leave him room.
        Item {
            readonly property real room: area.height - Theme.spaceTabBar - Theme.spaceTopBar - content.y - content.height
            visible: room > 300
            width: parent.width
            y: area.height - Theme.spaceTabBar - (etc.entered ? Math.min(room - 24, 400) : -20)
            Behavior on y { SequentialAnimation {
                PauseAnimation { duration: 420 }
                NumberAnimation { duration: 520; easing.type: Easing.OutBack; easing.overshoot: .8 }
            } }

            Repeater { // a light behind him, or the night would swallow him
                model: Theme.dark ? 4 : 0
                Rectangle {
                    required property int index
                    x: 537 - width / 2
                    y: 190 - width / 2
                    width: 520 - index * 70
                    height: width
                    radius: width / 2
                    color: Theme.accent
                    opacity: .07
                }
            }
            Art {
                x: 372
                width: 330
                height: 440
                name: "2DCharacterImages/character_" + Theme.boy + (Theme.dark ? "_y" : "_wave")
            }
            Card {
                x: 40
                y: 90
                width: 320
                height: words.height + 52
                radius: 40
                Rectangle {
                    x: parent.width - 24
                    y: parent.height / 2 - 16
                    width: 32
                    height: 32
                    rotation: 45
                    radius: 7
                    color: Theme.card
                }
                Label {
                    id: words
                    y: 26
                    width: parent.width
                    horizontalAlignment: Text.AlignHCenter
                    text: etc.aside
                    font.pixelSize: 26
                    font.weight: Font.Bold
                    lineHeight: 1.2
                }
            }
        }
        Flickable {
            anchors.fill: parent
            anchors.topMargin: Theme.spaceTopBar
            contentHeight: content.height + Theme.spaceTabBar + 40
            boundsBehavior: Flickable.DragOverBounds
            clip: true

            Column {
                id: content
                x: Theme.spaceEdge
                y: 10
                width: parent.width - 2 * x
                spacing: 28

                Card {
                    width: parent.width
                    height: 96
                    radius: 48
                    Wallet {
                        anchors.centerIn: parent
                        anchors.horizontalCenterOffset: 14
                        exchanges: true
                        onExchange: money => etc.OpenExchange(money)
                    }
                }
                Grid {
                    id: menu
                    width: parent.width
                    columns: 2
                    columnSpacing: 20
                    rowSpacing: 20
                    Tile { place: 0; objectName: "storeButton"; title: Texts.get("11-1-1StoreTitle-text"); art: "2DStoreMerchandiseIcons/reward_007"; fresh: etc.newStore; onClicked: etc.OpenStore() }
                    Tile { place: 1; objectName: "infoButton"; title: Texts.get("11-1-1NoticeTitle-text"); art: "2DStoreMerchandiseIcons/item_030"; fresh: etc.newInfo; se: Se.Popup; onClicked: etc.OpenNotices() }
                    Tile { place: 2; objectName: "albumButton"; title: Texts.get("8-1-1Title-text"); art: "2DStoreMerchandiseIcons/item_008"; onClicked: etc.OpenAlbum() }
                    Tile { place: 3; objectName: "shareButton"; title: Texts.get("11-1-1RecommendTitle-text"); art: "2DStoreMerchandiseIcons/reward_001"; onClicked: etc.ShowRecommendAFriend() }
                    Tile { place: 4; objectName: "appConfigButton"; title: Texts.get("11-1-1AppŞettingsTitle-text"); sign: "settings"; onClicked: etc.OpenAppConfig() }
                    Tile { place: 5; objectName: "apiSettingButton"; title: Texts.get("11-1-1APIŞettingsTitle-text"); sign: "calendar"; onClicked: etc.OpenApiSetting() }
                    Tile { place: 6; objectName: "twitterButton"; title: Texts.get("11-1-1TwitterTitle-text"); sign: "people"; onClicked: etc.OpenOfficialAccount() }
                    Tile { place: 7; objectName: "helpButton"; title: Texts.get("11-1-1HelpTitle-text"); sign: "help"; se: Se.Popup; onClicked: etc.ShowHelpDialog() }
                }
                EtcBannerManager {
                    id: banners
                    objectName: "banners"
                    width: parent.width
                    height: list.height
                    opacity: etc.entered ? 1 : 0
                    Behavior on opacity { SequentialAnimation {
                        PauseAnimation { duration: 320 }
                        NumberAnimation { duration: Theme.motionDialogIn }
                    } }
                    Column {
                        id: list
                        width: parent.width
                        spacing: 18
                        Repeater {
                            model: banners.pictures
                            Pressable {
                                id: banner
                                required property int index
                                required property string modelData
                                objectName: "etcBanner" + index
                                se: Se.None
                                width: list.width
                                height: 156
                                onClicked: banners.press(index)
                                Pic {
                                    anchors.fill: parent
                                    source: banner.modelData
                                    opacity: Theme.dark ? .86 : 1
                                }
                            }
                        }
                    }
                }
            }
        }
        TopBar { title: Texts.get("Common-TabEtc-text"); onBackTapped: etc.BackToMainScreen() }
    }
}
