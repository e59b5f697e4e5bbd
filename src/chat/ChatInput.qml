import QtQuick
import QtQuick.Templates as T
import Velmina

// Where she writes. It grows with the text, up to four lines.
Card {
    id: input

    property var screen
    property real safeBottom: 0
    property real side: 0 // how much further than the room it goes on each side
    property bool cut: false // the text was too long: the tap that ended the edit does not send the rest
    readonly property real line: 44

    function send() {
        if (cut)
            cut = false
        else
            screen.TapSend(field.text)
    }
    function endEdit() {
        const kept = screen.EndEdit(field.text)
        cut = kept !== field.text
        if (cut) field.text = kept
    }

    x: -side
    width: 750 + 2 * side
    height: frame.height + 50 + safeBottom + radius // the lower corners lie below the screen
    radius: 44
    raised: true

    FieldFrame {
        id: frame
        x: input.side + 24
        y: 25
        width: 602
        height: Math.max(76, Math.min(4, field.lineCount) * input.line + 32)
        radius: 38
        active: field.activeFocus
        clip: true
        Behavior on height { NumberAnimation { duration: Theme.motionTap; easing.type: Easing.OutCubic } }

        Flickable {
            id: area
            anchors.fill: parent
            anchors.leftMargin: 30
            anchors.rightMargin: 26
            anchors.topMargin: 16
            anchors.bottomMargin: 14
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
                font.pixelSize: 30
                font.weight: Font.Bold
                color: Theme.ink
                selectionColor: Theme.accent
                selectedTextColor: Theme.accentInk
                selectByMouse: true
                readOnly: input.screen.sending
                opacity: readOnly ? .5 : 1
                onTextChanged: {
                    input.cut = false
                    input.screen.Type(text)
                }
                onActiveFocusChanged: if (!activeFocus) input.endEdit()
                onCursorRectangleChanged: {
                    const cursor = cursorRectangle
                    if (cursor.y < area.contentY) area.contentY = cursor.y
                    else if (cursor.y + cursor.height > area.contentY + area.height) area.contentY = cursor.y + cursor.height - area.height
                }
                Keys.onReturnPressed: event => {
                    if (event.modifiers & Qt.ShiftModifier) {
                        event.accepted = false
                        return
                    }
                    input.endEdit()
                    input.send()
                }
                cursorDelegate: Rectangle {
                    width: 4
                    radius: 2
                    color: Theme.accent
                    visible: field.cursorVisible
                }
            }
        }
        Label {
            x: 34
            anchors.verticalCenter: parent.verticalCenter
            visible: !field.length && !field.preeditText
            text: "メッセージを入力"
            font.pixelSize: 27
            color: Theme.inkSoft
        }
        MouseArea {
            objectName: "chatInputButton"
            anchors.fill: parent
            enabled: !field.activeFocus
            cursorShape: Qt.IBeamCursor
            onClicked: input.screen.TapInput()
        }
    }
    SignButton {
        id: button
        objectName: "chatSendButton"
        se: Se.None
        x: input.side + 644
        anchors.bottom: frame.bottom
        anchors.bottomMargin: -2
        width: 82
        kind: "main"
        sign: input.screen.sending ? "" : "send"
        onTapped: input.send()
        TypingDots {
            visible: input.screen.sending
            anchors.centerIn: parent
            color: Theme.accentInk
            size: 11
        }
    }
    Connections {
        target: input.screen
        function onHandedOver() {
            field.clear()
            field.forceActiveFocus()
        }
        function onInputWanted() {
            field.cursorPosition = field.length
            field.forceActiveFocus()
            InputMethod.show()
        }
        function onDraftChanged() { field.text = input.screen.draft }
    }
    Component.onCompleted: field.text = screen.draft
}
