import QtQuick
import Velmina

// The sheet that dialogs lie on. It grows with what it holds: an optional band with a picture, title, text,
// own content, and a row of buttons.
Item {
    id: panel

    property string title
    property string text
    property bool closable: false
    property real bandHeight: 0
    property alias band: bandItem.data     // lies on the tinted band at the top
    default property alias items: content.data
    property alias buttons: buttonRow.data
    signal closeTapped
    readonly property real inner: width - 88

    width: 650
    height: column.y + column.implicitHeight + 52

    Card {
        anchors.fill: parent
        radius: Theme.radiusSheet
        raised: true

        Rectangle {
            id: bandItem
            visible: panel.bandHeight > 0
            width: parent.width
            height: panel.bandHeight
            radius: Theme.radiusSheet
            color: Theme.tint
            Rectangle {
                anchors.bottom: parent.bottom
                width: parent.width
                height: Math.min(parent.height / 2, Theme.radiusSheet)
                color: Theme.tint
            }
        }
    }
    Column {
        id: column
        x: 44
        y: panel.bandHeight + (panel.bandHeight > 0 ? 32 : 52)
        width: panel.inner
        spacing: 0

        Label {
            visible: text
            width: parent.width
            text: panel.title
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
            font.pixelSize: 40
            font.weight: Font.Black
            bottomPadding: 12
        }
        Label {
            visible: text
            width: parent.width
            text: Breaths.lay(panel.text, width / font.pixelSize)
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
            lineHeight: 1.12
            color: panel.title ? Theme.inkSoft : Theme.ink
            bottomPadding: 8
        }
        Column {
            id: content
            width: parent.width
            spacing: Theme.spaceGap
            topPadding: children.length ? 16 : 0
        }
        Item {
            width: 1
            height: buttonRow.visibleChildren.length ? 40 : 0
        }
        Row {
            id: buttonRow
            anchors.horizontalCenter: parent.horizontalCenter
            spacing: Theme.spaceGap
        }
    }
    SignButton {
        objectName: "closeButton"
        visible: panel.closable
        x: parent.width - 74
        y: -22
        width: 88
        kind: "card"
        sign: "close"
        onClicked: panel.closeTapped()
    }
}
