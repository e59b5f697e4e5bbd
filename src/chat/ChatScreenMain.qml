import QtQuick
import Velmina

ChatScreenMain {
    id: screen

    property real drawer: 0 // how high something covers the foot of the room: the rows make way
    readonly property bool free: room.limit.unlimited
    readonly property Item talk: seen // what a picture of the talk shows

    Paper {
        anchors.fill: parent
        signs: true
    }
    CanvasSafeArea {
        id: safe

        readonly property real keyboard: {
            if (!InputMethod.visible || !InputMethod.keyboardRectangle.height) return 0
            return Math.max(0, screen.height - screen.mapFromItem(null, 0, InputMethod.keyboardRectangle.y).y)
        }
        readonly property real safeBottom: keyboard ? 0 : screen.height - y - height
        property real lift: keyboard ? keyboard - (screen.height - y - height) : 0
        Behavior on lift { NumberAnimation { duration: Theme.motionSlide; easing.type: Easing.OutCubic } }
        // Where the room ends and what she writes or chooses with begins.
        readonly property real foot: Math.min(input.y, height - screen.drawer)
        onKeyboardChanged: list.follow(false)

        Item {
            id: seen
            objectName: "chatListScrollView"
            y: head.y + head.height + 6
            width: parent.width
            height: safe.foot - y
        }

        Item { // the rows go under the limit's card and end there: no half line between it and the head
            y: screen.free || !limit.visible ? head.y + head.height - head.radius : limit.y + limit.height / 2
            width: parent.width
            height: safe.foot + 40 - y // below the round corners of the input
            clip: true
            ChatMessageList {
                id: list
                anchors.fill: parent
                model: screen.room.messages
                spaceAbove: screen.free ? head.radius + 12 : limit.height / 2 + 12
                spaceBelow: 54
            }
        }
        Rectangle { // older messages are on their way
            visible: screen.room.messages.loadingOlder
            anchors.horizontalCenter: parent.horizontalCenter
            y: head.y + head.height + (screen.free ? 24 : 120)
            width: 132
            height: 56
            radius: 28
            color: Theme.card
            TypingDots {
                anchors.centerIn: parent
                size: 12
            }
        }
        Card {
            id: head
            x: -safe.x
            y: -safe.y - 44
            width: screen.width
            height: safe.y + 44 + 118
            radius: 44

            Item {
                x: safe.x
                width: 750
                height: parent.height

                SignButton {
                    objectName: "backButton"
                    x: 8
                    y: head.height - 100
                    width: 80
                    kind: "plain"
                    sign: "back"
                    onClicked: screen.BackToChatSelectBoyScreen()
                }
                Art {
                    x: 96
                    y: head.height - 100
                    width: 80
                    height: 80
                    name: screen.boyIcon

                    AnimatedButton { // until when he is in his dark mood
                        objectName: "headIcon"
                        anchors.fill: parent
                        clickTime: 0
                        onClicked: screen.illBoy.showIllBoyEndTimeDialog()
                    }
                }
                Label {
                    objectName: "boyName"
                    x: 190
                    y: head.height - (screen.doing ? 76 : 60) - height / 2
                    width: (screen.free ? limit.x : refresh.x) - x - 16
                    text: screen.boyName
                    elide: Text.ElideRight
                    font.pixelSize: Theme.typeHeading
                    font.weight: Font.Black
                    Behavior on y { NumberAnimation { duration: Theme.motionTap; easing.type: Easing.OutCubic } }
                }
                Row {
                    visible: screen.doing
                    x: 192
                    y: head.height - 51
                    spacing: 9
                    Rectangle {
                        objectName: "reachableDot"
                        visible: screen.reachable
                        anchors.verticalCenter: parent.verticalCenter
                        width: 15
                        height: 15
                        radius: 8
                        color: Theme.dark ? Theme.accent : Theme.mint
                    }
                    Label {
                        width: Math.min(implicitWidth, (screen.free ? limit.x : refresh.x) - 226)
                        text: screen.doing
                        elide: Text.ElideRight
                        font.pixelSize: 23
                        color: Theme.inkSoft
                    }
                }
                SignButton {
                    objectName: "showDebugPanelBtn"
                    visible: screen.debugTools && screen.tutorial.phase === ChatTutorial.None
                    x: 88
                    y: head.height - 34
                    width: 36
                    sign: "settings"
                    onClicked: screen.ShowDebug()
                }
                SignButton {
                    id: refresh
                    objectName: "chatRefreshButton"
                    x: 750 - width - 24
                    y: head.height - 96
                    sign: "refresh"
                    enabled: !screen.room.refreshing
                    onTapped: screen.TapRefresh()
                }
            }
        }
        ChatStaminaView {
            id: limit
            visible: !screen.menu.capturing && (screen.free || !screen.drawer)
            recovers: screen.offersRecovery
            onRecoverTapped: screen.TapRecovery()
            x: screen.free ? refresh.x - width - 16 : 20
            y: head.y + head.height + (screen.free ? -92 : 20)
            stamina: screen.room.limit
            title: Texts.get("5-1-1ChatSendableCount-text")
        }
        ChatInput {
            id: input
            screen: screen
            safeBottom: safe.safeBottom
            side: safe.x
            y: safe.height + safe.safeBottom - safe.lift - height + radius
        }
        ChatDusk {
            visible: phase !== ChatTutorial.None
            anchors.fill: parent
            anchors.margins: -400
            phase: screen.tutorial.phase
            foot: input.y + 400
            way: { // her words stay in sight, and lead to the button
                const top = Math.min(input.frame.y, input.button.y), last = input.written ? input.button : input.frame
                return Qt.rect(input.x + input.frame.x + 400, input.y + top + 400, last.x + last.width - input.frame.x,
                               input.button.y + input.button.height - top)
            }
        }
    }
}
