import QtQuick
import Velmina

// Everything sinks into the dusk but what she is to see or to tap.
TutorialScreen {
    id: overlay

    // Dusk with a round way through it, and the button that lies there.
    component Way: Item {
        id: way
        property alias ring: ring
        property alias button: button
        property string name
        signal clicked

        Rectangle {
            x: -width / 2
            y: -height / 2
            width: 172 + 2 * border.width
            height: width
            radius: width / 2
            color: "transparent"
            border.width: 2400
            border.color: Theme.scrim
            InputShield { anchors.fill: parent }
        }
        Art { id: ring; x: -100; y: -100; width: 200; height: 200; name: "UI/tutorial_ring" }
        Pressable {
            id: button
            objectName: way.name
            x: -86
            y: -86
            width: 172
            height: 172
            onClicked: way.clicked()
        }
    }

    readonly property var swing: hand

    goToChatRing: chatWay.ring
    goToStoryButton: storyWay.button

    Image { // nobody stands where the bubble comes; a story that she is reading only dims
        objectName: "backImageStory"
        anchors.fill: parent
        visible: overlay.backImageStory
        source: overlay.itemPanel ? "image://art/ScenarioBackgrounds/bg_closed_" + Theme.boy : ""
        fillMode: Image.PreserveAspectCrop
        Rectangle { anchors.fill: parent; color: Theme.scrim; opacity: Theme.dark ? 1 : .45 }
    }
    CanvasSafeArea {
        id: area

        Card { // a copy of the home screen's balances, in the same place
            objectName: "tut_itemPanel"
            visible: overlay.itemPanel
            x: 392
            y: 62
            width: 344
            height: 148
            radius: 40
            Wallet { x: 16; y: 16; columns: 2; columnSpacing: 12 }
        }
        // Over the tabs at the foot of the home screen.
        Way {
            id: chatWay
            visible: overlay.goToChatPanel
            x: 375
            y: area.height - 88
            name: "goToChatButton"
            onClicked: overlay.GoToChatFromTutorial()
        }
        Way {
            id: storyWay
            visible: overlay.goToStoryPanel
            x: 231
            y: area.height - 88
            name: "goToStoryButton"
            onClicked: overlay.GoToStory2FromTutorial()
        }
    }
    TutorialGuide {
        objectName: "handImageRect"
        visible: overlay.guideShown
        showPosition: overlay.guide
        ringSize: overlay.ringSize
        destination: overlay.swing.way ?? 0
        handRotation: overlay.swing.rotation ?? 0
        animateX: overlay.swing.sideways ?? false
        duration: (overlay.swing.seconds ?? .5) * 1000
    }
    Repeater {
        model: overlay.bubbles
        Item {
            id: place
            required property var modelData
            anchors.fill: parent
            MouseArea { // a tap anywhere closes it
                anchors.fill: parent
                visible: place.modelData.button
                onClicked: overlay.TapBubble(place.modelData.key)
            }
            CanvasSafeArea {
                TutorialBubble {
                    posY: place.modelData.posY
                    dialogText: place.modelData.text
                    as_button: place.modelData.button
                    onClicked: overlay.TapBubble(place.modelData.key)
                }
            }
        }
    }
}
