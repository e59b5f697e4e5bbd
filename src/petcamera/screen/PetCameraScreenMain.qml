import QtQuick
import Velmina

// Looking in on him, live: the room fills the screen, and the layer over it keeps to the edges and can be put away.
PetCameraScreenMain {
    id: screen

    room: player
    panels: panels
    tutorialTarget: tutorial.target
    readonly property bool dim: Theme.dark || (RoomStage.weights.w > .5 && !player.closed)

    Binding { // his dark mood dims the room as well
        target: RoomStage
        property: "mood"
        value: !Theme.dark ? "white" : Theme.ibe ? "#6A5F9F" : "#95596F"
    }
    RoomPlayer {
        id: player
        objectName: "room"
        anchors.fill: parent
        covered: cover.opacity === 1
    }
    Image {
        id: cover
        objectName: "whitePanel"
        anchors.fill: parent
        visible: opacity > 0
        opacity: player.closed ? 1 : 0
        source: "image://art/ScenarioBackgrounds/bg_closed_" + Theme.boy
        fillMode: Image.PreserveAspectCrop
        Behavior on opacity { NumberAnimation { duration: Theme.motionSlide } }
        Rectangle {
            anchors.fill: parent
            visible: Theme.dark
            color: Theme.paper
            opacity: .72
        }
    }
    Rectangle { // behind the phone's status line
        visible: !panels.shooting
        width: parent.width
        height: 250
        gradient: Gradient {
            GradientStop { position: 0; color: screen.dim ? "#C0180C1C" : "#D9FFF6EC" }
            GradientStop { position: 1; color: screen.dim ? "#00180C1C" : "#00FFF6EC" }
        }
    }

    CanvasSafeArea {
        id: area
        opacity: panels.shooting ? 0 : 1

        StatusBar { objectName: "phoneStatusPanel"; tone: screen.dim && !Theme.dark ? "#FFF1E2" : Theme.ink }
        PetCameraTopPanel {
            visible: !screen.tutorialStep
            shown: screen.entered
            menuOn: panels.menuOn
            debugSeconds: screen.debugSeconds
            onBackTapped: screen.PressBackButton()
            onStoreTapped: screen.GoToShopScreen()
            onMenuTapped: panels.ToggleMenu()
            onSwitched: screen.ShowOtherBoyfriend()
        }
        AwaySign {
            objectName: "awayText"
            visible: screen.away
            anchors.horizontalCenter: parent.horizontalCenter
            y: 196
        }
        PetCameraPanels {
            id: panels
            width: 750
            height: area.height
            sideways: area.x
            screenWidth: screen.width
            onTaken: flash.restart()
        }
        PetCameraTutorial {
            id: tutorial
            width: 750
            height: area.height
            step: screen.tutorialStep
            ground: screen
            onMenuTapped: screen.OnPetTutorialPressed()
        }
    }
    Rectangle { // the shutter
        id: light
        anchors.fill: parent
        visible: opacity > 0
        opacity: 0
        color: "white"
        NumberAnimation { id: flash; target: light; property: "opacity"; from: .9; to: 0; duration: 380; easing.type: Easing.OutQuad }
    }
}
