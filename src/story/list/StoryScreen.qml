import QtQuick
import Qt.labs.qmlmodels
import Velmina

// He receives her in the scene of the tab; the sheet with the episodes slides up over it when she reads on.
StoryScreen {
    id: screen

    readonly property string him: Theme.ibe ? "ibe" : "oru"
    readonly property bool both: tab === 3
    readonly property real headHeight: 146
    readonly property real heroHeight: Math.max(430, Math.min(520, area.height * .33))
    readonly property real gone: Math.max(0, Math.min(1, (list.contentY - list.originY) / (heroHeight - headHeight)))

    // Another list begins with its first row. The sheet stays where she left it, though the new header is of another height.
    property real up
    onGoneChanged: if (list.moving) up = gone
    onRestarted: {
        list.forceLayout()
        list.contentY = list.originY + up * (heroHeight - headHeight)
        list.returnToBounds()
        up = gone
    }
    onPlaceChanged: if (place > 0) {
        list.forceLayout()
        list.positionViewAtIndex(place, ListView.Center)
        const row = list.itemAtIndex(place)
        if (row && row.y + row.height - list.originY < list.height - Theme.spaceTabBar) list.contentY = list.originY // it is in sight below him
        up = gone
    }

    component Chip: Pressable {
        id: chip
        property string sign
        property string text
        property bool on: false
        width: words.implicitWidth + 48
        height: 68
        Rectangle {
            anchors.fill: parent
            radius: height / 2
            color: chip.on ? Theme.accentFill : Theme.card
            Row {
                id: words
                anchors.centerIn: parent
                spacing: 6
                Sign {
                    visible: chip.sign
                    width: 30
                    sign: chip.sign
                    white: Theme.dark || chip.on
                }
                Label {
                    text: chip.text
                    font.pixelSize: 24
                    font.weight: Font.Black
                    color: chip.on ? Theme.accentInk : Theme.ink
                }
            }
        }
    }

    Image {
        width: parent.width
        height: area.y + screen.heroHeight + 60
        source: "image://art/ScenarioBackgrounds/" + (Theme.ibe ? ["bg_study", "bg_cafe", "bg_kitchen", "bg_festival"] : ["bg_room", "bg_park", "bg_kitchen", "bg_festival"])[screen.tab]
        fillMode: Image.PreserveAspectCrop
        mipmap: true
        Rectangle { anchors.fill: parent; visible: Theme.dark; color: "#B01E0F1C" }
    }
    Rectangle {
        width: parent.width
        height: 260
        gradient: Gradient {
            GradientStop { position: 0; color: Qt.alpha(Theme.paper, .92) }
            GradientStop { position: 1; color: Qt.alpha(Theme.paper, 0) }
        }
    }
    CanvasSafeArea {
        id: area

        Repeater { // alone, or with the other one
            model: screen.both ? [["oru", 306], ["ibe", 584]] : [[screen.him, 380]]
            Art {
                required property var modelData
                readonly property real size: screen.heroHeight / 500 * (screen.both ? .72 : 1)
                x: modelData[1] - width / 2
                y: (screen.both ? 134 : 54) + screen.gone * 60
                width: 640 * size
                height: 853 * size
                opacity: (1 - screen.gone) * 4 // solid until hardly more than his hair is left
                transform: Translate { NumberAnimation on y { from: 60; to: 0; duration: 420; easing.type: Easing.OutBack } }
                name: "ScenarioFigures/stand_" + modelData[0] + "_" + (Theme.dark ? "yami_normal" : ["happy", "shy", "normal", modelData[0] === "oru" ? "happy" : "normal"][screen.tab])
            }
        }
        SignButton {
            objectName: "backButton"
            x: 14
            y: 22
            width: 80
            kind: "plain"
            sign: "back"
            onClicked: screen.OnBackButtonPressed()
        }
        Label {
            x: 96
            y: 34
            width: 262
            text: Texts.get("6-1-2Title-text")
            fontSizeMode: Text.HorizontalFit
            font.pixelSize: 42
            font.weight: Font.Black
        }
        Grid {
            x: 368
            y: 14
            columns: 2
            columnSpacing: 10
            rowSpacing: 17
            Coin {
                objectName: "buttonExchangeRing"
                width: 176
                art: "currency_ring"
                amount: Purse.ring
                plus: true
                onClicked: screen.OpenExchange(Enums.InGameMoney.Ring)
            }
            Coin {
                objectName: "buttonExchangeChain"
                width: 176
                art: "currency_chain"
                amount: Purse.chain
                plus: true
                onClicked: screen.OpenExchange(Enums.InGameMoney.Chain)
            }
            Coin { objectName: "textPossesFreeLove"; width: 176; art: "currency_free_love"; amount: Purse.freeLove; enabled: false }
            Coin { objectName: "textPossesPaidLove"; width: 176; art: "currency_paid_love"; amount: Purse.paidLove; enabled: false }
        }
        SwitchBoyfriendRow {
            x: 26
            y: 112
            visible: opacity > 0
            opacity: 1 - screen.gone * 1.4
            onSwitched: screen.OnSwitched()
        }

        Rectangle {
            id: sheet
            y: screen.heroHeight - screen.gone * (screen.heroHeight - screen.headHeight)
            x: -area.x
            width: screen.width
            height: screen.height
            radius: Theme.radiusSheet
            gradient: Gradient {
                GradientStop { position: 0; color: Theme.paper }
                GradientStop { position: 1; color: Theme.paperDeep }
            }
        }
        Art { // his pet sits on the edge
            visible: !screen.both
            x: 584
            y: sheet.y - height + 12
            width: 144
            height: 144
            opacity: (.6 - screen.gone) * 5 // higher up stand her balances
            name: Theme.ibe ? "2DPetImages/pet_01_01" : "2DPetImages/pet_00_01"
        }
        Item {
            y: sheet.y + 116
            width: 750
            height: area.height - y
            clip: true

            ListView {
                id: list
                objectName: "listView"
                y: screen.headHeight - sheet.y
                width: 750
                height: area.height - screen.headHeight - 116
                spacing: 24
                bottomMargin: Theme.spaceTabBar + 40
                model: screen.rows
                header: Item {
                    width: 750
                    height: screen.heroHeight - screen.headHeight + (screen.tab ? 92 : 14)

                    Row { // beside the first chapter, or a line of its own
                        visible: !screen.lost
                        anchors.right: parent.right
                        anchors.rightMargin: Theme.spaceEdge
                        y: screen.heroHeight - screen.headHeight + 14
                        spacing: 12

                        Chip {
                            objectName: "buttonFilter"
                            visible: screen.tab === 1
                            sign: "filter"
                            text: Texts.get("6-1-2Filter-text")
                            on: screen.filtered
                            onClicked: screen.openStoryFilterDialog()
                        }
                        Chip { // objectParentUnread
                            objectName: screen.unreadOnly ? "unreadFilterOnButton" : "unreadFilterOffButton"
                            visible: screen.tab > 0
                            text: Texts.get("6-1-2UnreadOnly-text")
                            on: screen.unreadOnly
                            onClicked: screen.changeUnreadFilter(!screen.unreadOnly)
                        }
                        Chip {
                            objectName: screen.ascending ? "ascendingButton" : "descendiingButton"
                            sign: "sort"
                            text: Texts.get(screen.ascending ? "6-1-2OldestFirst-text" : "6-1-2NewestFirst-text")
                            onClicked: screen.changeSortType(!screen.ascending)
                        }
                    }
                }
                delegate: DelegateChooser {
                    role: "kind"
                    DelegateChoice { roleValue: "chapter"; ChapterPanel {} }
                    DelegateChoice { roleValue: "soon"; ComingSoonPanel {} }
                    DelegateChoice {
                        StoryEpisode {
                            onClicked: screen.TapEpisode(row.key)
                            onSynopsisTapped: screen.ShowSynopsisDialog(row.key)
                        }
                    }
                }
            }
        }
        Column { // nothing here yet
            objectName: "objectBlank"
            visible: screen.blank && !screen.lost
            anchors.horizontalCenter: parent.horizontalCenter
            y: sheet.y + 240
            spacing: 12
            Art {
                anchors.horizontalCenter: parent.horizontalCenter
                width: 300
                height: 300
                name: Theme.ibe ? "2DPetImages/pet_01_box" : "2DPetImages/pet_00_box"
            }
            Label {
                text: Texts.get(screen.unreadOnly || screen.filtered ? "6-1-2NoneLeft-text" : "6-1-2Blank-text")
                font.pixelSize: 30
                font.weight: Font.Black
                color: Theme.inkSoft
            }
        }
        Column {
            objectName: "lost"
            visible: screen.lost
            anchors.horizontalCenter: parent.horizontalCenter
            y: sheet.y + 200
            spacing: 24
            Art {
                anchors.horizontalCenter: parent.horizontalCenter
                width: 260
                height: 260
                name: Theme.ibe ? "2DPetImages/pet_01_01" : "2DPetImages/pet_00_01"
            }
            Label {
                anchors.horizontalCenter: parent.horizontalCenter
                text: Texts.get("6-1-2Lost-text")
                font.pixelSize: 30
                font.weight: Font.Black
                color: Theme.inkSoft
            }
            SoftButton {
                objectName: "againButton"
                anchors.horizontalCenter: parent.horizontalCenter
                text: Texts.get("6-1-2Again-text")
                busy: screen.asking
                onClicked: screen.AskAgain()
            }
        }
        Segments {
            x: Theme.spaceEdge
            y: sheet.y + 24
            names: [Texts.get("6-1-2MainTab-text"), Texts.get("6-1-2SubTab-text"), Texts.get("6-1-2GiftTab-text"), Texts.get("6-1-2CrossTab-text")]
            badges: screen.badges
            current: screen.tab
            onChosen: index => screen.OpenTab(index)
        }
    }
}
