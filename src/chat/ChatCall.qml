import QtQuick
import Velmina

// He calls: large and close, rings going out from him, and one button. Answered, the film fills the screen and nothing else is there.
ChatCall {
    id: call

    playMoviePanel: movie
    dialogUiView: view

    AnimatedView {
        id: view
        objectName: "videoCallCanvas"
        anchors.fill: parent
        hideTime: 280
        opacity: visibility
        layer.enabled: visibility < 1 // as one picture: of the film only the last one is seen to go

        InputShield { anchors.fill: parent }
        Rectangle { anchors.fill: parent; color: Theme.paperDeep }
        Image {
            anchors.fill: parent
            source: "image://art/ScenarioBackgrounds/bg_closed_" + Theme.boy
            fillMode: Image.PreserveAspectCrop
        }
        Rectangle {
            anchors.fill: parent
            gradient: Gradient {
                GradientStop { position: 0; color: Theme.dark ? "#F0120812" : "#80FFFFFF" }
                GradientStop { position: .5; color: Theme.dark ? "#90120812" : "#10FFFFFF" }
                GradientStop { position: 1; color: Theme.dark ? "#F0120812" : Qt.alpha(Theme.ink, .3) }
            }
        }
        CanvasSafeArea {
            id: area

            Repeater {
                model: call.answered ? 0 : 4
                Rectangle {
                    id: ring
                    required property int index
                    x: 375 - width / 2
                    y: him.y + him.height * .4 - height / 2
                    width: 620
                    height: width
                    radius: width / 2
                    color: "transparent"
                    border.width: 10
                    border.color: Theme.dark ? Theme.accent : "white"
                    opacity: 0
                    SequentialAnimation {
                        running: true
                        loops: Animation.Infinite
                        PauseAnimation { duration: 550 * ring.index }
                        ParallelAnimation {
                            NumberAnimation {
                                target: ring
                                property: "scale"
                                from: .85
                                to: 1.75
                                duration: 2200
                                easing.type: Easing.OutQuad
                            }
                            NumberAnimation { target: ring; property: "opacity"; from: .75; to: 0; duration: 2200 }
                        }
                        PauseAnimation { duration: 550 * (3 - ring.index) }
                    }
                }
            }
            Art {
                id: him
                anchors.horizontalCenter: parent.horizontalCenter
                y: call.height - area.y - height + 2 + (1 - view.motion) * 160
                width: Math.min(800, (area.height - 370) * .75)
                height: width * 4 / 3
                name: "2DCharacterImages/character_" + Theme.boy + (Theme.dark ? "_y" : "_wave")
            }
            Rectangle {
                x: -area.x
                y: area.height - 330
                width: call.width
                height: 640
                gradient: Gradient {
                    GradientStop { position: 0; color: Qt.alpha(Theme.dark ? Theme.paper : Theme.ink, 0) }
                    GradientStop { position: .66; color: Theme.dark ? Theme.paper : Theme.ink }
                }
            }
            Column {
                anchors.horizontalCenter: parent.horizontalCenter
                y: 72
                Row {
                    anchors.horizontalCenter: parent.horizontalCenter
                    spacing: 14
                    Art { objectName: "videoPanelBoyIcon"; width: 64; height: 64; name: call.icon }
                    Label {
                        anchors.verticalCenter: parent.verticalCenter
                        text: Texts.get("5-1-1ChatVideoCall-text")
                        font.pixelSize: 28
                        font.weight: Font.Bold
                        color: Theme.inkSoft
                    }
                }
                Label {
                    objectName: "vidoCallBoyName"
                    anchors.horizontalCenter: parent.horizontalCenter
                    text: call.name
                    font.pixelSize: Theme.typeDisplay
                    font.weight: Font.Black
                }
            }
            TypingDots { // the film is on its way
                visible: call.answered
                anchors.horizontalCenter: parent.horizontalCenter
                y: area.height - 190
                size: 22
                color: "white"
            }
            Pressable {
                objectName: "showVideoCallMessageBtn"
                visible: !call.answered
                x: 375 - width / 2
                y: area.height - 286
                width: 168
                height: 220
                onClicked: call.ShowVideoCall()
                Rectangle { y: 10; width: 168; height: 168; radius: 84; color: "#3F9478" }
                Rectangle {
                    width: 168
                    height: 168
                    radius: 84
                    color: Theme.mint
                    Sign {
                        anchors.centerIn: parent
                        width: 84
                        sign: "video"
                        white: true
                        SequentialAnimation on rotation {
                            loops: Animation.Infinite
                            NumberAnimation { to: 14; duration: 70 }
                            NumberAnimation { to: -14; duration: 110 }
                            NumberAnimation { to: 10; duration: 100 }
                            NumberAnimation { to: 0; duration: 90 }
                            PauseAnimation { duration: 700 }
                        }
                    }
                }
                Label {
                    anchors.horizontalCenter: parent.horizontalCenter
                    y: 186
                    text: Texts.get("5-1-1ChatCallAnswer-text")
                    font.pixelSize: 30
                    font.weight: Font.Black
                    color: "white"
                }
            }
        }
        MoviePanel {
            id: movie
            objectName: "playMoviePanel"
            anchors.fill: parent
        }
    }
}
