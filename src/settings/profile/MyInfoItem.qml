import QtQuick
import Velmina

// One answer in the friends' book: a note she can rewrite, one that stays, or one he doesn't know yet.
Item {
    id: note

    property int index: 0
    property var question: ({}) // id, tag, known, answer, settled, kind: text time enum date map check fixed
    readonly property bool known: question.known
    readonly property bool fixed: question.kind === "fixed"
    readonly property bool words: question.kind === "text"
    readonly property bool open: known && !fixed
    readonly property color tint: [Theme.love, Theme.gold, Theme.mint, Theme.sky, "#B79BE8"][(index + Math.floor(index / 2)) % 5]
    // Several choices: a line breaks between two of them, never in one.
    function lines(text) {
        const room = text.length > 20 ? 12 : 9
        return note.question.kind !== "check" ? text : text.split(",").reduce((all, word) => {
            const last = all[all.length - 1]
            if (last && last.length + word.length < room) all[all.length - 1] = last + "," + word
            else all.push(word)
            return all
        }, []).join(",\n")
    }
    signal change  // opens the wheel, the calendar, the area or the check boxes
    signal writing
    signal written(string text)
    signal refused // a note that can't be changed

    width: 314
    height: 142

    Rectangle {
        anchors.fill: parent
        radius: 26
        color: note.known || note.fixed ? Qt.tint(Theme.card, Qt.alpha(note.tint, Theme.dark ? .08 : .2)) : "transparent"
        border.width: field.activeFocus ? 4 : note.known || note.fixed ? 0 : 3
        border.color: field.activeFocus ? Theme.accent : Theme.line
    }
    Label {
        objectName: "mItemFieldName"
        x: 20
        y: 14
        width: note.width - 40
        text: note.question.tag
        font.pixelSize: 20
        font.weight: Font.Black
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 14
        color: !note.known && !note.fixed ? Theme.inkSoft : Theme.dark ? note.tint : Qt.darker(note.tint, 2.05)
    }
    TextInput { // written right on the note
        id: field
        objectName: "mInputField"
        visible: note.open && note.words
        x: 20
        y: 42
        width: 226
        height: 84
        verticalAlignment: contentHeight > height ? TextInput.AlignTop : TextInput.AlignVCenter
        text: note.question.settled >= 0 && note.words ? note.question.answer : "" // anew whenever an edit has ended
        wrapMode: TextInput.Wrap
        font.family: value.font.family
        font.pixelSize: length > 39 ? 14 : length > 20 ? 17 : length > 14 ? 22 : 29
        font.weight: Font.Black
        color: Theme.ink
        selectByMouse: activeFocus // or the list could not be drawn along by it
        selectionColor: Theme.accentFill
        selectedTextColor: Theme.accentInk
        clip: true
        autoScroll: activeFocus // a long answer is read from its beginning
        onAccepted: focus = false
        onActiveFocusChanged: activeFocus ? note.writing() : note.written(text)
    }
    Label {
        id: value
        objectName: "mValue_tmp"
        readonly property bool empty: note.open && !note.question.answer
        visible: !field.visible || empty && !field.activeFocus
        x: 20
        y: 42
        width: note.open ? 226 : note.fixed ? 274 : 220
        height: 84
        verticalAlignment: Text.AlignVCenter
        text: empty ? Texts.get("3-1-1TellHim-text")
                    : note.known || note.fixed ? note.lines(note.question.answer) : Breaths.lay(Texts.get("3-1-1NotToldYet-text"), width / font.pixelSize)
        wrapMode: Text.Wrap
        elide: Text.ElideRight
        fontSizeMode: Text.Fit
        minimumPixelSize: 14
        font.pixelSize: note.known && !empty ? 29 : 21
        font.weight: note.known && !empty ? Font.Black : Font.Medium
        color: note.known && !empty ? Theme.ink : Theme.inkSoft
    }
    Rectangle { // how it is changed shows on the button
        objectName: "penIcon"
        visible: note.open
        x: note.width - 62
        y: note.height - 62
        width: 48
        height: 48
        radius: 24
        color: Theme.card
        Sign {
            anchors.centerIn: parent
            width: 28
            sign: ({ text: "edit", time: "timer", enum: "down", date: "calendar", map: "place", check: "check" })[note.question.kind] ?? "edit"
        }
    }
    Art { objectName: "objectLock"; visible: !note.known && !note.fixed; x: note.width - 70; y: 56; width: 52; height: 52; name: "UI/ui_lock"; opacity: .7 }
    Pressable {
        objectName: note.open ? "mChangeBtn" + note.question.id : "mEditOffPanel" + note.question.id
        anchors.fill: parent
        readonly property bool writes: note.open && note.words
        visible: !field.activeFocus
        locksInput: !writes
        onTapped: if (writes) {
            field.forceActiveFocus()
            field.cursorPosition = field.length
        }
        onClicked: if (!writes) note.open ? note.change() : note.refused()
    }
}
