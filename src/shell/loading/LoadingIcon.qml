import QtQuick
import Velmina

// The small sign while the game talks to its server. It waits a moment, so that quick answers never flash it.
LoadingScreenMain {
    id: screen

    loadingScreenType: Enums.LoadingScreenType.Icon

    LoadingScreenMiniIconAnimation {
        id: icon
        anchors.fill: parent
        loadingIconImages: picture.names

        Card {
            id: plate
            anchors.horizontalCenter: parent.horizontalCenter
            y: screen.height - Theme.spaceTabBar - 152
            width: 288
            height: 92
            radius: 46
            raised: true
            border.width: Theme.dark ? 3 : 0
            border.color: Theme.line
            opacity: 0

            SequentialAnimation {
                running: true
                PauseAnimation { duration: 180 }
                NumberAnimation { target: plate; property: "opacity"; to: 1; duration: 160 }
            }
            Flipbook {
                id: picture
                x: 22
                y: 8
                width: 100
                height: 75
                mirror: true
                names: Array.from([1, 2, 4, 5], i => "LoadingTips/tips_" + Theme.boy + "_01_0" + i)
                current: names.indexOf(icon.loadingArrowImage)
            }
            Label {
                objectName: "connectingText"
                x: 132
                anchors.verticalCenter: parent.verticalCenter
                text: icon.connectingText
                font.pixelSize: 27
                font.weight: Font.Black
            }
        }
    }
}
