import QtQuick
import Velmina

// He leans on the list and says until when; the list itself begins below his arms.
MissionScreen {
    id: screen

    onTabChanged: list.positionViewAtBeginning()

    Paper { anchors.fill: parent; signs: true }
    CanvasSafeArea {
        id: area

        Repeater {
            model: 3
            Rectangle {
                required property int index
                x: 552 - width / 2
                y: 202 - height / 2
                width: 330 + index * 110
                height: width
                radius: width / 2
                color: Theme.dark ? Theme.accent : "white"
                opacity: Theme.dark ? .12 : .35
            }
        }
        Art {
            x: 384
            y: 12
            width: 366
            height: 488
            name: "2DCharacterImages/character_" + Theme.boy + (Theme.dark ? "_y" : "_wave")
        }
        SignButton { objectName: "buttonBack"; x: 24; y: 22; width: 80; kind: "card"; sign: "back"; onClicked: screen.Back() }
        Label { x: 122; y: 34; text: Texts.get("2-3-1MissionTitle-text"); font.pixelSize: Theme.typeTitle; font.weight: Font.Black }

        Card { // until when, in his words
            objectName: "objectPeriod"
            visible: screen.period
            x: 32
            y: 148
            width: 336
            height: 164
            radius: 44
            Rectangle { x: parent.width - 20; y: 74; width: 38; height: 38; radius: 8; rotation: 45; color: Theme.card }
            Label {
                objectName: screen.tab ? "objectEventMssionPeriod" : "objectDailyMssionPeriod"
                x: 32
                y: 24
                text: Texts.get(screen.tab ? "2-3-1MissionEventPeriod-text" : "2-3-1MissionDailyPeriod-text")
                font.pixelSize: 25
                font.weight: Font.Bold
                color: Theme.inkSoft
            }
            Label {
                objectName: "textPeriod"
                x: 32
                y: 60
                width: 276
                text: screen.period
                font.pixelSize: 38
                font.weight: Font.Black
                fontSizeMode: Text.HorizontalFit
                color: Theme.inkAccent
            }
            Label { x: 32; y: 112; text: Texts.get("2-3-1MissionUntil-text"); font.pixelSize: 25; font.weight: Font.Bold; color: Theme.inkSoft }
        }

        Card {
            id: sheet
            x: -area.x
            y: 392
            width: screen.width
            height: screen.height - area.y - y + 80
            radius: Theme.radiusSheet
            raised: true
            color: Theme.paper

            Segments {
                x: area.x + 32
                y: 32
                names: [Texts.get("2-3-1MissionDaily-text"), Texts.get("2-3-1MissionEvent-text")]
                current: screen.tab
                badges: screen.badges
                onChosen: index => { if (index !== screen.tab) screen.ShowTab(index) }
            }
            ListView {
                id: list
                objectName: "missionList"
                x: area.x
                y: 132
                width: 750
                height: screen.height - area.y - sheet.y - y
                clip: true
                topMargin: 12
                bottomMargin: 120
                spacing: 22
                model: screen.missionList
                delegate: MissionListItem {
                    x: Theme.spaceEdge
                    onChallenge: screen.OnClickMission(row.transition)
                    onPresentBox: screen.OpenPresentBox()
                }
            }
            Column {
                visible: !screen.missionList.count && screen.emptyText
                x: area.x + 375 - width / 2
                y: 230
                Art {
                    anchors.horizontalCenter: parent.horizontalCenter
                    width: 300
                    height: 300
                    name: "2DPetImages/pet_0" + (Theme.ibe ? 1 : 0) + "_box"
                }
                Label {
                    objectName: "textNoMission"
                    anchors.horizontalCenter: parent.horizontalCenter
                    horizontalAlignment: Text.AlignHCenter
                    text: screen.emptyText
                    font.weight: Font.Bold
                    color: Theme.inkSoft
                }
            }
        }
    }
}
