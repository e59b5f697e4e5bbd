import QtQuick
import Velmina

// The door to the other one, in his own colours. Whom she has met already shows as a small card.
Item {
    id: card

    property var him: ({}) // id, name, title, english, cv, phase, text, price; note: why he can't be bought
    readonly property bool met: him.note
    readonly property var look: Theme.dark ? Theme.now : Theme.themes[him.id === 2 ? "ibe" : "oru"]
    readonly property string boy: "0" + him.id
    property real space: 1290 // height to fill
    signal buy
    signal voice
    signal movie

    width: 690
    height: met ? 176 : space

    Card { anchors.fill: parent; radius: 52; color: card.look.card }

    Item { // already hers
        visible: card.met
        anchors.fill: parent
        Art { x: 20; y: 20; width: 136; height: 136; name: "2DBoyfriendIcons/" + card.boy; opacity: .6 }
        Label { x: 178; y: 42; text: card.him.name; font.pixelSize: 38; font.weight: Font.Black }
        Label { objectName: "grayscaleText"; x: 178; y: 96; text: card.him.note; font.pixelSize: 25; color: Theme.inkSoft }
        Art { x: 560; y: 34; width: 108; height: 108; name: "UI/ui_check"; scale: .7 }
    }
    Item {
        visible: !card.met
        anchors.fill: parent

        Rectangle { // his side of the shop
            id: stage
            x: 14
            y: 14
            width: parent.width - 28
            height: parent.height - 514
            radius: 42
            clip: true
            gradient: Gradient {
                GradientStop { position: 0; color: card.look.paper }
                GradientStop { position: 1; color: card.look.paperDeep }
            }
            Art { // the still: a window into his days
                objectName: "stillImage"
                x: parent.width - width - 40
                y: 40
                width: height * .76
                height: Math.min(330, parent.height * .62)
                rotation: 5
                fillMode: Image.PreserveAspectCrop
                name: "2DStillImages/still_" + card.boy + "_01"
                Rectangle {
                    anchors.fill: parent
                    anchors.margins: -14
                    anchors.bottomMargin: -46
                    z: -1
                    radius: 14
                    color: card.look.card
                    border.width: 2
                    border.color: card.look.line
                }
            }
            Art {
                objectName: "boyImage"
                x: -height * .07 + (height > parent.height ? 14 : 0) // cut short, his shoulder hides behind the ribbon
                width: height * .75
                height: Math.max(416, Math.min(parent.height - 16, 627))
                y: Math.max(12, parent.height - height + 6)
                fillMode: Image.PreserveAspectFit
                name: "2DCharacterImages/character_" + card.boy + "_wave"
            }
            Art {
                objectName: "miniCharaImage"
                x: parent.width - width - 10
                y: parent.height - height - 8
                width: height * .9
                height: Math.min(224, parent.height * .42)
                name: "2DCharacterImages/mini_" + card.boy
            }
        }
        Rectangle {
            x: 40
            y: stage.height - 24
            width: phase.width + 64
            height: 68
            radius: 34
            color: card.look.accent
            Label {
                id: phase
                objectName: "phaseText"
                anchors.centerIn: parent
                text: card.him.phase
                font.pixelSize: 27
                font.weight: Font.Black
                color: card.look.accentInk
            }
        }
        Item {
            y: stage.height + 60
            width: parent.width
            height: 500
            Label {
                id: name
                objectName: "nameText"
                x: 40
                width: Math.min(implicitWidth, 220)
                text: card.him.name
                font.pixelSize: 62
                font.weight: Font.Black
                color: card.look.ink
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 30
            }
            Label {
                objectName: "englishNameText"
                x: name.x + name.width + 18
                y: 18
                text: card.him.english
                font.pixelSize: 27
                font.weight: Font.Bold
                color: card.look.accent
            }
            Label { objectName: "cvNameText"; x: name.x + name.width + 18; y: 52; text: card.him.cv; font.pixelSize: 20; color: card.look.inkSoft }
            Repeater {
                model: [["voiceButton", "voice", "16-2-1Voice-text"], ["movieButton", "play", "16-2-1Movie-text"]]
                Pressable {
                    id: sound
                    required property int index
                    required property var modelData
                    objectName: modelData[0]
                    x: 464 + index * 104
                    y: -4
                    width: 88
                    height: 108
                    onClicked: index ? card.movie() : card.voice()
                    Rectangle {
                        x: 6
                        width: 76
                        height: 76
                        radius: 38
                        color: card.look.tint
                        Sign { anchors.centerIn: parent; sign: sound.modelData[1]; width: 38 }
                    }
                    Label {
                        anchors.horizontalCenter: parent.horizontalCenter
                        y: 80
                        text: Texts.get(sound.modelData[2])
                        font.pixelSize: 19
                        font.weight: Font.Bold
                        color: card.look.ink
                    }
                }
            }
            Label {
                objectName: "mainText"
                x: 40
                y: 126
                width: 610
                text: card.him.text
                wrapMode: Text.Wrap
                lineHeight: 1.26
                font.pixelSize: 27
                color: card.look.ink
            }
            Pressable {
                objectName: "buyButton"
                x: 40
                y: 284
                width: 610
                height: 104
                enabled: card.him.price >= 0 // without a row of his there is no price
                onClicked: card.buy()
                Rectangle { y: 8; width: parent.width; height: parent.height; radius: 52; color: card.look.accentDeep }
                Rectangle {
                    anchors.fill: parent
                    radius: 52
                    color: card.look.accent
                    Rectangle { x: 36; y: 10; width: parent.width - 72; height: 11; radius: 6; color: "white"; opacity: .32 }
                    StorePrice { objectName: "priceTitleText"; visible: card.him.price >= 0; x: 20; anchors.verticalCenter: parent.verticalCenter; size: 38; paid: card.him.price }
                    Label {
                        x: 190
                        width: parent.width - x - 20
                        horizontalAlignment: Text.AlignHCenter
                        anchors.verticalCenter: parent.verticalCenter
                        objectName: "encountTitleText"
                        text: card.him.title
                        font.pixelSize: 38
                        font.weight: Font.Black
                        color: card.look.accentInk
                    }
                }
            }
        }
    }
}
