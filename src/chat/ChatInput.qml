import QtQuick
import QtQuick.Templates as T
import Velmina

// Where she writes. It grows with the text, up to four lines. With nothing left to send it is closed and says until when.
Card {
    id: input

    property var screen
    property real safeBottom: 0
    property real side: 0 // how much further than the room it goes on each side
    readonly property real line: 44
    readonly property var room: screen.room
    readonly property bool closed: room.limit.closed
    readonly property string opens: closed ? screen.OpensIn(room.limit.next) : ""
    readonly property var menu: screen.menu
    readonly property bool led: screen.tutorial.phase !== ChatTutorial.None // one thing at a time
    property alias frame: frame
    property alias button: button
    readonly property bool written: field.length > 0
    property bool waits: false // what she has sent takes its time
    readonly property string note: room.waitsLong ? Texts.get("5-1-1ChatWaiting-text") : field.length ? opens : ""
    property real noteHeight: note ? 38 : 0
    Behavior on noteHeight { NumberAnimation { duration: Theme.motionSlide; easing.type: Easing.OutCubic } }

    // One way out of the plus menu.
    component Way: Pressable {
        property string art
        property string label
        property real size: 68
        width: 134
        height: 148
        Rectangle { x: 19; width: 96; height: 96; radius: 48; color: Theme.tint }
        Art { x: 67 - width / 2; y: 48 - height / 2; width: parent.size; height: width; name: parent.art }
        Label {
            x: 2
            width: parent.width - 4
            y: 106
            text: parent.label
            horizontalAlignment: Text.AlignHCenter
            font.pixelSize: 21
            font.weight: Font.Bold
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 15
        }
    }

    function send() {
        InputMethod.commit() // the button doesn't end the edit, which would do it
        endEdit()
        screen.TapSend(field.text)
    }
    function endEdit() {
        const kept = screen.EndEdit(field.text)
        if (kept === field.text) return
        field.text = kept
        field.cursorPosition = field.length
    }

    property real menuHeight: menu.open ? 186 : 0
    Behavior on menuHeight { NumberAnimation { duration: Theme.motionSlide; easing.type: Easing.OutCubic } }

    x: -side
    width: 750 + 2 * side
    height: frame.y + frame.height + 19 + menuHeight + safeBottom + radius // the lower corners lie below the screen
    radius: 44
    raised: true
    onClosedChanged: if (closed) field.focus = false

    Row {
        x: input.side + 54
        y: 20
        height: 30
        opacity: input.noteHeight / 38
        visible: opacity > 0
        spacing: 14
        TypingDots {
            visible: input.room.waitsLong
            anchors.verticalCenter: parent.verticalCenter
            size: 9
        }
        Label {
            objectName: "chatNote"
            anchors.verticalCenter: parent.verticalCenter
            text: input.note
            font.pixelSize: 23
            font.weight: Font.Bold
            color: Theme.inkSoft
        }
    }
    SignButton {
        objectName: input.menu.open ? "chatCloseButton" : "chatPlusButton"
        x: input.side + 20
        anchors.bottom: frame.bottom
        anchors.bottomMargin: 9
        width: 70
        sign: "plus"
        enabled: !input.led
        rotation: input.menu.open ? 135 : 0
        onTapped: input.menu.open ? input.menu.CloseChatMenu() : input.menu.ShowChatMenu()
        Behavior on rotation { NumberAnimation { duration: Theme.motionSlide; easing.type: Easing.OutBack } }
    }
    FieldFrame {
        id: frame
        x: input.side + 106
        y: 19 + input.noteHeight
        width: 522
        height: Math.max(Theme.spaceTap, Math.min(4, field.lineCount) * input.line + 44)
        radius: 44
        active: field.activeFocus
        wrong: excess.text
        color: input.closed ? Theme.tint : Theme.paper
        clip: true
        Behavior on height { NumberAnimation { duration: Theme.motionTap; easing.type: Easing.OutCubic } }

        Flickable {
            id: area
            anchors.fill: parent
            anchors.leftMargin: 30
            anchors.rightMargin: ways.visible ? 172 : 26
            anchors.topMargin: 22
            anchors.bottomMargin: 20
            contentHeight: field.height
            interactive: contentHeight > height
            clip: true

            T.TextArea {
                id: field
                objectName: "chatField"
                width: area.width
                height: Math.max(area.height, implicitHeight)
                implicitHeight: contentHeight
                topPadding: 2
                wrapMode: TextEdit.Wrap
                textFormat: TextEdit.PlainText
                verticalAlignment: lineCount > 1 ? TextEdit.AlignTop : TextEdit.AlignVCenter
                font.family: hint.font.family // controls take the system's otherwise
                font.pixelSize: 30
                font.weight: Font.Bold
                color: Theme.ink
                selectionColor: Theme.accentFill
                selectedTextColor: Theme.accentInk
                selectByMouse: true
                readOnly: input.room.waitsLong
                opacity: input.waits || input.closed ? .5 : 1
                readonly property Item sendButton: input.led ? null : button
                onTextChanged: input.room.Type(text)
                onActiveFocusChanged: if (!activeFocus) input.endEdit()
                onCursorRectangleChanged: {
                    const cursor = cursorRectangle
                    if (cursor.y < area.contentY) area.contentY = cursor.y
                    else if (cursor.y + cursor.height > area.contentY + area.height) area.contentY = cursor.y + cursor.height - area.height
                }
                Keys.onReturnPressed: event => {
                    if (event.modifiers & Qt.ShiftModifier) event.accepted = false
                    else input.send()
                }
                cursorDelegate: Rectangle {
                    width: 4
                    radius: 2
                    color: Theme.accent
                    visible: field.cursorVisible
                }
            }
        }
        Row {
            x: 42
            anchors.verticalCenter: parent.verticalCenter
            visible: !field.length && !field.preeditText
            spacing: 12
            Sign {
                visible: input.closed
                anchors.verticalCenter: parent.verticalCenter
                sign: "timer"
                width: 34
                opacity: .7
            }
            Label {
                id: hint
                width: Math.min(implicitWidth, 300 - (input.closed ? 46 : 0))
                elide: Text.ElideRight
                objectName: "chatHint"
                anchors.verticalCenter: parent.verticalCenter
                text: input.closed ? input.opens : Texts.get("5-1-1ChatInputHint-text")
                font.pixelSize: 27
                color: Theme.inkSoft
            }
        }
        MouseArea {
            objectName: "chatInputButton"
            anchors.fill: parent
            enabled: !field.activeFocus
            cursorShape: Qt.IBeamCursor
            onClicked: input.screen.TapInput()
        }
        Row { // at hand as long as she does not write
            id: ways
            visible: !(field.activeFocus && (field.length || field.preeditText)) && !input.room.sending
            x: 352
            anchors.bottom: parent.bottom
            anchors.bottomMargin: 12
            spacing: 24
            SignButton {
                objectName: "showStampMenuButton"
                width: 64
                kind: "plain"
                sign: "stamp"
                enabled: !input.led
                onClicked: input.screen.TapStamps()
            }
            SignButton {
                objectName: "showPresentMenuButton"
                width: 64
                kind: "plain"
                sign: "gift"
                enabled: !input.led
                onClicked: input.screen.ShowPresentMenu()
            }
        }
    }
    Rectangle { // how far she is over the limit
        visible: excess.text
        anchors.right: frame.right
        anchors.rightMargin: 26
        y: frame.y - height / 2
        width: excess.implicitWidth + 28
        height: 36
        radius: 18
        color: Theme.danger
        Label {
            id: excess
            objectName: "chatExcess"
            anchors.centerIn: parent
            text: input.screen.Excess(field.text)
            font.pixelSize: 21
            font.weight: Font.Black
            color: "white"
        }
    }
    SignButton {
        id: button
        objectName: "chatSendButton"
        se: Se.None
        x: input.side + 644
        anchors.bottom: frame.bottom
        anchors.bottomMargin: 3
        width: 82
        kind: input.closed ? "tint" : "main"
        opacity: input.closed ? .6 : 1
        sign: input.waits ? "" : "send"
        onTapped: input.send()
        TypingDots {
            visible: input.waits
            anchors.centerIn: parent
            color: Theme.accentInk
            size: 11
        }
    }
    Row {
        objectName: "otherMenu"
        visible: opacity > 0
        opacity: input.menuHeight / 186
        x: input.side + 40
        y: frame.y + frame.height + 23
        Way {
            objectName: "chatScreenCaptureButton"
            art: "2DStoreMerchandiseIcons/gift_ar_material"
            label: Texts.get("5-1-1ChatScreenshot-text")
            onClicked: input.menu.ScreenCapture(input.screen.talk)
        }
        Way {
            objectName: "showPetCameraScreenButton"
            art: "UI/footer_petcamera_" + Theme.boy + (Theme.dark ? "_y_2" : "_2")
            size: 96
            label: Texts.get("5-1-1ChatPetCamera-text")
            onClicked: input.screen.ShowPetCameraScreen()
        }
        Way {
            objectName: "showARCameraScreenButton"
            art: "2DStoreMerchandiseIcons/item_011"
            label: Texts.get("5-1-1ChatARCamera-text")
            onClicked: input.screen.GoToARCameraScreen()
        }
        Way {
            objectName: "showShopScreenButton"
            art: "2DStoreMerchandiseIcons/reward_007"
            label: Texts.get("5-1-1ChatStore-text")
            onClicked: input.screen.GoToShopScreenFromMenu()
        }
        Way { // grey still takes the tap, and leads to the store
            objectName: "buttonIllBoyOnOff"
            opacity: input.screen.illBoy.held ? 1 : .45
            art: Theme.dark ? "2DBoyfriendIcons/" + Theme.boy : "UI/ui_yami" // who comes with a tap
            size: 84
            label: input.screen.illBoy.label
            onClicked: input.screen.illBoy.TapOnOff()
        }
    }
    Timer {
        running: input.room.sending
        interval: 400
        onTriggered: input.waits = true
    }
    Connections {
        target: input.room
        function onSendingChanged() { input.waits = false }
        function onHandedOver() {
            field.remove(0, field.length - input.room.draft.length)
            if (!input.closed) field.forceActiveFocus()
        }
        function onDraftChanged() { field.text = input.room.draft }
    }
    Connections {
        target: input.screen
        function onInputWanted() {
            field.cursorPosition = field.length
            field.forceActiveFocus()
            InputMethod.show()
        }
    }
    Component.onCompleted: {
        field.text = room.draft
        screen.tutorial.field = frame
        screen.tutorial.sendButton = button
    }
}
