import QtQuick
import Velmina

// What the first visit points at, on a dark room: copies of the buttons, one at a time.
Item {
    id: tutorial

    property int step: 0
    property Item ground
    readonly property Item target: step === 2 ? paw : step === 3 ? shutter : step === 4 ? food : arrow
    signal menuTapped

    visible: step > 0

    Rectangle {
        objectName: "petCameraBlackScreen"
        visible: tutorial.step > 1
        x: -tutorial.parent.x
        y: -tutorial.parent.y
        width: tutorial.ground?.width ?? 0
        height: tutorial.ground?.height ?? 0
        color: Theme.scrim
        InputShield { anchors.fill: parent }
    }
    Art {
        id: arrow
        objectName: "petCameraArrowImage"
        visible: tutorial.step === 1
        anchors.horizontalCenter: parent.horizontalCenter
        y: tutorial.height - 620
        width: 610
        height: 186
        name: "UI/tutorial_swipe"
        SequentialAnimation on opacity {
            running: arrow.visible
            loops: Animation.Infinite
            NumberAnimation { from: 1; to: .5; duration: 900 }
            NumberAnimation { to: 1; duration: 900 }
        }
    }
    PetCameraPaw {
        id: paw
        objectName: "petButtonTutorial"
        visible: tutorial.step === 2
        x: 626
        y: 72
        onClicked: tutorial.menuTapped()
    }
    PetCameraShutter {
        id: shutter
        objectName: "shutterButtonTutorial"
        visible: tutorial.step === 3
        x: 291
        y: tutorial.height - 226
        enabled: false
    }
    PetCameraFood {
        id: food
        objectName: "petFoodButtonTutorial"
        visible: tutorial.step === 4
        x: 530
        y: tutorial.height - 192
        enabled: false
    }
}
