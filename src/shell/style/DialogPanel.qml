import QtQuick
import Velmina

// The sheet that dialogs lie on. It grows with what it holds: a band with a picture, title, text, own content, and a
// row of buttons. All but the content may be left out.
Item {
    id: panel

    property string title
    property string text
    property bool closable: false
    property real bandHeight: bandPlace.children[0]?.implicitHeight ?? 0 // a GiftBand or FigureBand knows its own
    property real above: bandHeight && (bandPlace.children[0]?.above ?? 0) // how far its picture stands out at the top
    property alias band: bandPlace.data    // lies on the tinted band at the top
    default property alias items: content.data
    property alias buttons: buttonRow.data
    signal closeTapped
    readonly property real inner: width - 88

    width: 650
    height: column.y + column.implicitHeight + 52

    Card {
        y: panel.above
        width: parent.width
        height: parent.height - y
        radius: Theme.radiusSheet
        raised: true

        Rectangle {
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
            Item {
                id: bandPlace
                anchors.fill: parent
            }
        }
    }
    Column {
        id: column
        x: 44
        y: panel.above + panel.bandHeight + (panel.bandHeight > 0 ? 32 : 52)
        width: panel.inner

        RichLabel {
            objectName: "title"
            visible: words
            width: parent.width
            words: panel.title
            horizontalAlignment: Text.AlignHCenter
            font.pixelSize: 40
            font.weight: Font.Black
            bottomPadding: 12
        }
        RichLabel {
            visible: words
            width: parent.width
            words: panel.text
            horizontalAlignment: Text.AlignHCenter
            color: panel.title ? Theme.inkSoft : Theme.ink
            bottomPadding: 8
        }
        Column {
            id: content
            width: parent.width
            spacing: Theme.spaceGap
            topPadding: visibleChildren.length && panel.title ? 8 : 0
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
        y: panel.above - 22
        width: 88
        kind: "card"
        sign: "close"
        onClicked: panel.closeTapped()
    }
}
