import QtQuick
import Velmina

AppToastManager {
    id: toast

    uiView: view
    startDelayTime: 0.2

    ToastManager {
        Label {
            visible: false
            LocalizedText { key: "copy" }
        }
    }
    CanvasSafeArea {
        InputShield { // a tap that sends it away presses nothing below
            anchors.fill: view
            visible: view.visible
            keys: false
        }
        AnimatedView {
            id: view
            objectName: "toast"
            visible: false
            enabled: false
            showOnEnable: false
            showTime: 420
            hideTime: 260
            x: 36
            y: 20 - (1 - motion) * 220
            width: parent.width - 72
            height: 132
            opacity: Math.min(1, visibility * 3)

            Card {
                anchors.fill: parent
                radius: 48
                raised: true
                border.width: Theme.dark ? 3 : 0 // no shadow shows on the night's ground
                border.color: Theme.line

                Rectangle {
                    x: 18
                    y: 18
                    width: 96
                    height: 96
                    radius: 48
                    color: Theme.tint
                    Art {
                        anchors.centerIn: parent
                        width: toast.mission ? 68 : 96
                        height: width
                        name: toast.iconImage
                        rotation: (1 - Math.min(1, view.motion)) * -50
                    }
                }
                Sign {
                    objectName: toast.mission ? "missionTitleImage" : "trophyTitleImage"
                    x: 134
                    y: 27
                    width: 26
                    sign: toast.mission ? "mission" : "trophy"
                }
                Label {
                    x: 168
                    y: 22
                    text: toast.titleText
                    font.pixelSize: 23
                    font.weight: Font.Bold
                    color: Theme.inkAccent
                }
                Label {
                    objectName: "toastText"
                    x: 134
                    y: 58
                    width: parent.width - x - 36
                    text: toast.mainText
                    font.pixelSize: 32
                    font.weight: Font.Black
                    fontSizeMode: Text.HorizontalFit
                    minimumPixelSize: 24
                    elide: Text.ElideRight
                }
            }
        }
    }
}
