import QtQuick
import Velmina

// He fills the screen; everything else keeps to the edges and leaves his face free.
HomeScreen {
    id: home

    mainScreenController: picture
    bannarListView: banners
    readonly property bool dim: Theme.dark || picture.isNight
    function lay(day: color, night: color): color { return picture.isNight ? night : Theme.mix(day, night); }

    // Slides in from its edge when she comes from the title.
    component Side: Column {
        property bool fromLeft: true
        property real inside
        spacing: 10
        // In a wide window he is large: the columns step aside and leave him his face.
        readonly property real place: inside + (fromLeft ? -1 : 1) * Math.min(area.x, 150)
        x: home.arrived ? place : place + (fromLeft ? -160 : 160)
        Behavior on x { enabled: !home.isBack; SequentialAnimation {
            PauseAnimation { duration: 120 }
            NumberAnimation { duration: 460; easing.type: Easing.OutBack; easing.overshoot: 1.1 }
        } }
    }
    // A short way to one shelf of the store.
    component Shelf: Pressable {
        property string art
        property string label
        property bool fresh: false

        width: 104
        height: 56
        Rectangle {
            anchors.fill: parent
            radius: height / 2
            color: Theme.mix("#F7FFFFFF", Theme.card)
        }
        Art {
            x: 8
            anchors.verticalCenter: parent.verticalCenter
            width: 36
            height: 36
            name: parent.art
        }
        Label {
            x: 46
            width: 52
            height: parent.height
            verticalAlignment: Text.AlignVCenter
            text: parent.label
            font.pixelSize: Theme.typeTiny
            font.weight: Font.Bold
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 14
        }
        Rectangle {
            visible: parent.fresh
            x: parent.width - 18
            y: -4
            width: 22
            height: 22
            radius: 11
            color: Theme.badge
            border.width: 4
            border.color: Theme.mix("white", Theme.card)
        }
    }

    Rectangle {
        anchors.fill: parent
        gradient: Gradient {
            GradientStop { position: 0; color: Theme.paper }
            GradientStop { position: 1; color: Theme.paperDeep }
        }
    }
    MainPicture {
        id: picture
        anchors.fill: parent
        // The tab bar covers the foot of the picture. On a short screen it may rise: his pet then looks over the bubble.
        readonly property real lift: isDefault ? Math.max(0, Math.min(66, (1624 - home.height) * .23)) : 0
        anchors.topMargin: -lift
        anchors.bottomMargin: lift
    }
    Rectangle {
        width: parent.width
        height: 330
        gradient: Gradient {
            GradientStop { position: 0; color: home.lay("#D9FFF6EC", "#C0180C1C") }
            GradientStop { position: 1; color: home.lay("#00FFF6EC", "#00180C1C") }
        }
    }
    Rectangle {
        width: parent.width
        height: 520
        anchors.bottom: parent.bottom
        gradient: Gradient {
            GradientStop { position: 0; color: home.lay("#00FFEBDC", "#00180C1C") }
            GradientStop { position: .75; color: home.lay("#D0FFEBDC", "#E0180C1C") }
        }
    }

    CanvasSafeArea {
        id: area

        StatusBar { tone: home.dim && !Theme.dark ? "#FFF1E2" : Theme.ink }

        Item {
            id: head
            width: 750
            height: 200
            y: home.arrived ? 0 : -220
            Behavior on y { enabled: !home.isBack; NumberAnimation { duration: 420; easing.type: Easing.OutBack; easing.overshoot: .9 } }

            Pressable {
                objectName: "boyfriendInfoButton"
                onClicked: home.OpenBoyfriendInfo()
                x: 26
                y: 68
                width: 322
                height: 124
                Card {
                    x: 66
                    y: 16
                    width: 256
                    height: 92
                    radius: 46
                    color: Theme.mix("#F2FFFFFF", Theme.card)
                    Label {
                        x: 66
                        y: home.relationCount ? 10 : 30
                        width: 176
                        text: home.boyfriendNameText.replace("\n", "")
                        font.pixelSize: 22
                        font.weight: Font.Bold
                        fontSizeMode: Text.HorizontalFit
                        minimumPixelSize: 14
                        color: Theme.inkSoft
                    }
                    Row {
                        visible: home.relationCount
                        x: 66
                        y: 36
                        spacing: 4
                        Label {
                            text: home.relationCount
                            font.pixelSize: 38
                            font.weight: Font.Black
                            color: Theme.inkAccent
                        }
                        Label {
                            y: 15
                            text: Texts.get("2-1-1Days-text")
                            font.pixelSize: 22
                            font.weight: Font.Bold
                        }
                    }
                }
                Art {
                    width: 124
                    height: 124
                    name: "2DBoyfriendIcons/" + Theme.boy + (Theme.dark ? "_y" : "")
                }
                Art {
                    objectName: "birthdayImage"
                    visible: home.birthdayImage
                    x: 82
                    y: -14
                    width: 62
                    height: 62
                    rotation: 12
                    name: "UI/toast_icon_birthday"
                }
            }
            Wallet {
                x: 408
                y: 78
                columns: 2
                columnSpacing: 12
                rowSpacing: 17
                exchanges: true
                onExchange: money => home.OpenExchange(money)
            }
        }

        // What is new nudges her now and then, one after the other.
        Timer {
            property int turn: 0
            interval: 5000
            repeat: true
            running: home.entered && home.arrived && home.visible
            onTriggered: {
                const news = [notices, missions, memories, presents, store].filter(button => button.fresh || button.count > 0);
                if (!news.length) return;
                nudge.target = news[turn++ % news.length];
                nudge.restart();
            }
        }
        SequentialAnimation {
            id: nudge
            property Item target
            NumberAnimation { target: nudge.target; property: "rotation"; to: -7; duration: 90 }
            NumberAnimation { target: nudge.target; property: "rotation"; to: 7; duration: 130 }
            NumberAnimation { target: nudge.target; property: "rotation"; to: -4; duration: 110 }
            NumberAnimation { target: nudge.target; property: "rotation"; to: 0; duration: 240; easing.type: Easing.OutBack }
        }

        Side {
            inside: 18
            y: 236
            RoundButton { id: notices; objectName: "noticeButton"; art: "2DStoreMerchandiseIcons/item_030"; label: Texts.get("11-1-1NoticeTitle-text"); fresh: home.infoBadge; se: Se.Popup; onClicked: home.OpenNotices() }
            RoundButton { id: memories; objectName: "memoryButton"; art: "2DStoreMerchandiseIcons/item_008"; label: Texts.get("2-1-1Memories-text"); count: home.memoryCount; onClicked: home.OpenMemories() }
            RoundButton { objectName: "arCameraButton"; art: "2DStoreMerchandiseIcons/item_011"; label: Texts.get("2-1-1ARCamera-text"); onClicked: home.OpenArCamera() }
            RoundButton {
                objectName: "myInfoButton"
                label: Texts.get("2-1-1MyInfo-text")
                onClicked: home.OpenMyInfo()
                Pic {
                    x: 10
                    y: 6
                    width: 84
                    height: 84
                    radius: 42
                    dims: true
                    source: HerPicture.source
                }
            }
        }
        Side {
            fromLeft: false
            inside: 628
            y: 236
            RoundButton { id: missions; objectName: "missionButton"; art: "2DTrophyThumbnails/trophy_thum_01"; label: Texts.get("2-3-1MissionTitle-text"); count: home.missionCount; onClicked: home.OpenMissions() }
            RoundButton { id: presents; objectName: "presentButton"; art: "2DStoreMerchandiseIcons/reward_001"; label: Texts.get("2-1-1Presents-text"); count: home.presentCount; onClicked: home.OpenPresents() }
            RoundButton { id: store; objectName: "storeButton"; art: "2DStoreMerchandiseIcons/reward_007"; label: Texts.get("11-1-1StoreTitle-text"); fresh: home.storeBadge; onClicked: home.OpenStore(Enums.StoreMenuSelection.None) }
        }

        Side { // close to the bubble, where they hide neither his pet nor him
            fromLeft: false
            inside: 628
            y: line.y - 188
            spacing: 32
            Shelf { objectName: "storeGiftButton"; art: "2DStoreMerchandiseIcons/gift_003"; label: Texts.get("2-1-1StoreGift-text"); fresh: home.storeGiftNewBadge; onClicked: home.OpenStore(Enums.StoreMenuSelection.GiftPurchase) }
            Shelf { objectName: "storeIllButton"; art: "2DStoreMerchandiseIcons/yami_effect_001"; label: Texts.get("2-1-1StoreYami-text"); fresh: home.storeIllNewBadge; onClicked: home.OpenStore(Enums.StoreMenuSelection.IllBoy) }
        }

        HisLine {
            id: line
            objectName: "hisLine"
            x: 40
            y: area.height - (banners.dots ? 506 : 320)
            now: home.nowText
            said: home.lineText
            known: home.knownText
            shown: home.arrived && !home.isTutorial // his pet speaks there
        }
        BannerCarousel {
            id: banners
            objectName: "banners"
            x: 40
            y: area.height - 342
            opacity: home.arrived ? 1 : 0
            Behavior on opacity { enabled: !home.isBack; NumberAnimation { duration: 500 } }
        }
        Label {
            visible: text
            x: 30
            y: area.height / 2
            text: home.debugText
            color: "red"
        }
    }
    Rectangle {
        objectName: "ground"
        z: 90 // above the tab bar
        anchors.fill: parent
        color: Theme.paper
        opacity: home.ground ? 1 : 0
        visible: opacity > 0
        Behavior on opacity { NumberAnimation { duration: Theme.motionDialogIn } }
    }
}
