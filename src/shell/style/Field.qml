import QtQuick
import QtQuick.Templates as T
import Velmina

// A text field of one line.
T.TextField {
    id: field

    property bool wrong: false

    width: 562
    height: Theme.spaceTap
    leftPadding: Theme.spaceInner
    rightPadding: Theme.spaceInner
    verticalAlignment: Text.AlignVCenter
    font.family: hint.font.family // controls take the system's otherwise
    font.pixelSize: 30
    font.weight: Font.Bold
    color: Theme.ink
    selectionColor: Theme.accentFill
    selectedTextColor: Theme.accentInk
    selectByMouse: true
    opacity: enabled ? 1 : .5
    background: FieldFrame {
        active: field.activeFocus
        wrong: field.wrong
    }
    cursorDelegate: Rectangle {
        width: 4
        radius: 2
        color: Theme.accent
        visible: field.cursorVisible
    }

    Label {
        id: hint
        x: field.leftPadding
        anchors.verticalCenter: parent.verticalCenter
        width: field.width - 2 * x
        visible: !field.length && !field.preeditText
        text: field.placeholderText
        elide: Text.ElideRight
        font.pixelSize: 27
        color: Theme.inkSoft
    }
}
