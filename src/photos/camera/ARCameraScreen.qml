import QtMultimedia
import QtQuick
import Velmina

// The picture fills the screen, and everything that is not part of it keeps to the edges.
ARCameraScreen {
    id: screen

    feed: camera
    materials: pictures
    tutorialTarget: tutorialStep === 1 ? materialCopy : shutterCopy

    CombineImageManager {
        id: pictures
        objectName: "ARCameraManager"
        anchors.fill: parent
        onPlaced: him.place()

        PermissionAuthorization {
            id: camera
            anchors.fill: parent
            target: picture
            Rectangle { anchors.fill: parent; color: Theme.paperDeep }
            VideoOutput {
                id: picture
                anchors.fill: parent
                opacity: camera.live ? 1 : 0
                Behavior on opacity { NumberAnimation { duration: Theme.motionSlide } }
                fillMode: VideoOutput.PreserveAspectCrop
                transform: Scale { origin.x: picture.width / 2; xScale: camera.mirrored ? -1 : 1 }
            }
        }
        ARFrameController {
            anchors.fill: parent
            frameImage: him
            Art {
                id: him
                objectName: "FrameImage"
                visible: pictures.frameImage
                name: pictures.frameImage
                width: height * 7 / 11
                function place() {
                    height = Math.min(screen.height * .755, screen.width * 11 / 7) // whole, in every pose
                    scale = 1
                    rotation = 0
                    x = (screen.width - width) / 2
                    y = screen.height * .86 - height
                }
            }
        }
    }
    onHeightChanged: him.place()
    onWidthChanged: him.place()

    ARScreenshotController {
        id: shutter
        stage: pictures
    }

    CanvasSafeArea {
        id: area

        Repeater { // corners of the finder
            model: 4
            Item {
                required property int index
                x: index % 2 ? 676 : 34
                y: index < 2 ? 138 : area.height - 290
                width: 40
                height: 40
                rotation: [0, 90, 270, 180][index]
                visible: !screen.combineMenu
                Rectangle { width: 40; height: 7; radius: 4; color: "white" }
                Rectangle { width: 7; height: 40; radius: 4; color: "white" }
            }
        }
        Rectangle {
            objectName: "cameraNote"
            visible: camera.trouble
            anchors.horizontalCenter: parent.horizontalCenter
            y: 37
            width: why.implicitWidth + 52
            height: 54
            radius: 27
            color: Theme.card
            Label {
                id: why
                anchors.centerIn: parent
                text: camera.trouble
                font.pixelSize: 25
                font.weight: Font.Bold
            }
        }
        SignButton {
            objectName: "backButton"
            x: 24
            y: 20
            width: 88
            kind: "card"
            sign: "back"
            onClicked: screen.BackToPreviousScreen()
        }
        SignButton {
            id: flip
            objectName: "cameraChangeButton"
            x: 638
            y: 20
            width: 88
            kind: "card"
            sign: "flip"
            onClicked: screen.ChangeCamera()
            RotationAnimation {
                target: flip
                running: screen.changing
                loops: Animation.Infinite
                from: 0
                to: -360
                duration: 900
                onStopped: flip.rotation = 0
            }
        }
        ARTool {
            objectName: "albumButton"
            x: 44
            y: area.height - 208
            art: "2DStoreMerchandiseIcons/item_008"
            label: Texts.get("8-1-1Title-text")
            onClicked: screen.ShowAlbumScreen()
        }
        ARShutter {
            objectName: "shutterButton"
            x: 291
            y: area.height - 236
            enabled: !shutter.waitShot
            clickTime: 0
            onClicked: {
                flash.restart()
                shutter.OnButtonShot()
            }
        }
        ARTool {
            objectName: "combineMenuButton"
            x: 574
            y: area.height - 208
            art: "2DStoreMerchandiseIcons/gift_ar_material"
            label: Texts.get("9-1-1CompositeImage-text")
            onClicked: screen.ShowCombineMenu()
        }
        ARImageList {
            y: screen.combineMenu ? area.height - 346 : screen.height + 40
            width: 750
            visible: y < screen.height
            materials: pictures
            onClosed: screen.HideCombineMenu()
            Behavior on y { NumberAnimation { duration: Theme.motionSlide; easing.type: Easing.OutCubic } }
        }
    }
    Rectangle {
        id: light
        anchors.fill: parent
        visible: opacity > 0
        opacity: 0
        color: "white"
        NumberAnimation { id: flash; target: light; property: "opacity"; from: .9; to: 0; duration: 380; easing.type: Easing.OutQuad }
    }
    ShutterEffectController {
        shot: shutter.capturedImage
        onGone: shutter.HideCapturedImage()
    }
    Item { // her first visit: only what is spoken of stays bright
        objectName: "tutorialContent"
        anchors.fill: parent
        visible: screen.tutorialStep
        Rectangle { objectName: "blackScreen"; anchors.fill: parent; visible: screen.tutorialStep !== 2; color: Theme.scrim }
        InputShield { anchors.fill: parent }
        CanvasSafeArea {
            ARTool {
                id: materialCopy
                objectName: "tut_CombineMenuButton"
                visible: screen.tutorialStep === 1
                x: 574
                y: area.height - 208
                art: "2DStoreMerchandiseIcons/gift_ar_material"
                label: Texts.get("9-1-1CompositeImage-text")
            }
            ARShutter {
                id: shutterCopy
                objectName: "tut_ShutterButton"
                visible: screen.tutorialStep === 3
                x: 291
                y: area.height - 236
            }
        }
    }
    InputShield { anchors.fill: parent; visible: screen.changing }
}
