import QtQuick
import Velmina

// All that she can do while he talks, on a card between his heart and his words: two rows under one thumb.
AdvOvixMenuManager {
    id: menu

    width: 750 - 2 * Theme.spaceEdge
    height: 262

    component Command: Pressable {
        id: command
        property string sign
        property string label
        property bool on: false  // in the accent colour
        property bool off: false // muted
        width: 158
        height: 108

        Rectangle {
            anchors.horizontalCenter: parent.horizontalCenter
            width: 72
            height: 72
            radius: 36
            color: command.on ? Theme.accentFill : command.off ? "transparent" : Theme.tint
            border.width: command.off ? 4 : 0
            border.color: Theme.line
            Sign {
                anchors.centerIn: parent
                sign: command.sign
                white: Theme.dark || command.on
                width: 40
                opacity: command.off ? .5 : 1
            }
        }
        Label {
            anchors.horizontalCenter: parent.horizontalCenter
            y: 77
            text: command.label
            font.pixelSize: 21
            font.weight: Font.Bold
            color: command.on ? Theme.inkAccent : command.off ? Theme.inkSoft : Theme.ink
        }
    }

    Card {
        objectName: "menuView"
        anchors.fill: parent
        enabled: menu.open
        visible: opacity > 0
        opacity: menu.open ? 1 : 0
        scale: menu.open ? 1 : .86
        transformOrigin: Item.BottomRight
        radius: 48
        raised: true
        Behavior on opacity { NumberAnimation { duration: Theme.motionDialogOut } }
        Behavior on scale { NumberAnimation { duration: Theme.motionDialogIn; easing.type: Easing.OutBack } }

        MouseArea { anchors.fill: parent } // a tap beside a button does not turn the page
        Grid {
            anchors.horizontalCenter: parent.horizontalCenter
            y: 20
            columns: 4
            columnSpacing: 6
            rowSpacing: 10
            Command { objectName: menu.bgmSe ? "bgmSeOnButton" : "bgmSeOffButton"; sign: menu.bgmSe ? "sound" : "mute"; label: Texts.get("6-2-1MenuSound-text"); off: !menu.bgmSe; onClicked: menu.bgmSe ? menu.OnTapBgmSeOn() : menu.OnTapBgmSeOff() }
            Command { objectName: menu.voice ? "voiceOnButton" : "voiceOffButton"; sign: menu.voice ? "voice" : "voice_off"; label: Texts.get("6-2-1MenuVoice-text"); off: !menu.voice; onClicked: menu.voice ? menu.OnTapVoiceOn() : menu.OnTapVoiceOff() }
            Command { objectName: "speedButton"; sign: "speed"; label: Texts.get("6-2-1MenuSpeed-text"); onClicked: menu.OnTapSpeed() }
            Command { objectName: "skipButton"; sign: "skip"; label: Texts.get("6-2-1MenuSkip-text"); onClicked: menu.OnTapSkip() }
            Command { objectName: "screenshotButton"; sign: "camera"; label: Texts.get("6-2-1MenuPicture-text"); se: Se.None; onClicked: menu.OnTapScreenshot() }
            Command { objectName: "frameOFFButton"; sign: "hide"; label: Texts.get("6-2-1MenuHide-text"); onClicked: menu.OnTapFrameOff() }
            Command { objectName: "backlogButton"; sign: "log"; label: Texts.get("6-2-1MenuLog-text"); onClicked: menu.OnTapBackLog() }
            Command { objectName: menu.autoPlay ? "autoNowButton" : "autoPlayButton"; sign: "auto"; label: Texts.get("6-2-1MenuAuto-text"); on: menu.autoPlay; onClicked: menu.autoPlay ? menu.OnTapAutoOff() : menu.OnTapAutoOn() }
        }
    }
}
