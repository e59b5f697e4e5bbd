import QtQuick
import Velmina

// One episode of the list. Its picture shows him whole: the caption lies where the picture's own title would be.
Pressable {
    id: cell

    required property var row
    signal synopsisTapped
    readonly property bool main: row.kind === "main"
    readonly property color tone: ({ "main": Theme.accentFill, "sub": "#388273", "gift": "#D04167", "cross": "#7E68C1", "yami": "#6B2A62" })[row.kind]

    objectName: main ? "MainEpisode" : "SubEpisode"
    x: Theme.spaceEdge
    width: 750 - 2 * Theme.spaceEdge
    height: 226

    Card {
        anchors.fill: parent
        radius: 42
        border.width: cell.row.next ? 5 : 0
        border.color: Theme.accent

        Pic {
            id: picture
            objectName: "thumbnailImage"
            x: 16
            y: 16
            width: 345
            height: 194
            radius: 30
            name: cell.row.thumbnail ? "2DStoryThumbnails/" + cell.row.thumbnail : ""
            opacity: cell.row.locked ? .55 : 1
        }
        Item { // the caption: round below, straight above
            visible: cell.row.number
            x: picture.x
            y: picture.y + picture.height - height
            width: picture.width
            height: 48
            clip: true
            Rectangle {
                objectName: cell.row.kind + "FrameImage"
                y: -60
                width: parent.width
                height: parent.height + 60
                radius: 30
                color: cell.tone
            }
            StoryNumber {
                anchors.centerIn: parent
                scale: Math.min(1, (parent.width - 24) / width)
                number: cell.row.number
            }
        }
        Art {
            visible: !cell.main
            objectName: cell.row.kind + "TitleImage"
            x: 8
            y: 26
            width: 112
            height: 42
            name: cell.main ? "" : "UI/story_kind_" + cell.row.kind
        }
        Art {
            objectName: "lockImage"
            visible: cell.row.locked
            x: picture.x + picture.width - 66
            y: picture.y + 8
            width: 58
            height: 58
            name: "UI/ui_lock"
        }
        Column {
            x: 382
            y: 24
            width: parent.width - x - 20
            spacing: 6

            Label {
                id: title
                objectName: "episodeName"
                width: parent.width
                text: Breaths.lay(cell.row.title, width / font.pixelSize)
                wrapMode: Text.Wrap
                maximumLineCount: 2
                elide: Text.ElideRight
                lineHeight: .94
                font.pixelSize: 32
                font.weight: Font.Black
                color: cell.row.locked ? Theme.inkSoft : Theme.ink
            }
            Label {
                objectName: cell.row.kind + "LockText"
                visible: text
                width: parent.width
                readonly property bool one: title.lineCount > 1 // there is no room for two
                text: one ? cell.row.lockText : Breaths.lay(cell.row.lockText, width / font.pixelSize)
                wrapMode: one ? Text.NoWrap : Text.Wrap
                fontSizeMode: one ? Text.HorizontalFit : Text.FixedSize
                maximumLineCount: 2
                elide: Text.ElideRight
                font.pixelSize: 20
                minimumPixelSize: 14
                font.weight: Font.Bold
                color: Theme.inkSoft
            }
        }
        StoryPrice {
            x: 380
            y: 156
            cost: cell.row.cost
            coin: cell.main ? "currency_ring" : "currency_chain"
        }
        Pressable {
            objectName: "synopsisButton"
            visible: cell.row.synopsis
            x: parent.width - width - 14
            y: 146
            width: 140
            height: 72
            onClicked: cell.synopsisTapped()
            Rectangle {
                y: 10
                width: parent.width
                height: 52
                radius: 26
                color: Theme.tint
                Label {
                    anchors.centerIn: parent
                    text: Texts.get("Common-Synopsis-text")
                    font.pixelSize: 24
                    font.weight: Font.Black
                }
            }
        }
    }
    Art {
        objectName: "newImage"
        visible: cell.row.fresh
        x: parent.width - 74
        y: -28
        width: 88
        height: 88
        name: "UI/ui_new"
    }
}
