import QtQuick
import Velmina

// How a panel of the memories looks: he looks over the edge of the page that lies before him. What it holds lies on the page.
Item {
    id: panel

    required property MemoryPanel owner
    property string title
    property string text        // what the panel is for, on a note beside him
    property string pose: "normal"
    property real head: Math.round(Math.max(360, Math.min(500, height * .3)))
    default property alias items: page.data
    readonly property alias pageHeight: page.height

    anchors.fill: parent

    HisPlace {
        width: parent.width
        height: area.y + panel.head + 60
        pose: panel.pose
        size: Math.min(panel.text ? 690 : 860, (panel.head - 112) * 1.76)
        lift: 90 - area.y - 96 + size * .116
        aside: panel.text ? 180 : 0
    }
    Haze {}
    CanvasSafeArea {
        id: area

        TopBar {
            title: panel.title
            onBackTapped: panel.owner.Back()
        }
        Item { // the note
            visible: panel.text
            x: 34
            y: 142
            width: 330
            height: Math.min(panel.head - 172, words.implicitHeight + 52)
            rotation: -2
            SoftShadow { radius: 14; drop: 6 }
            Rectangle { anchors.fill: parent; radius: 14; color: Theme.card }
            Rectangle { x: 110; y: -15; width: 110; height: 30; rotation: 2; antialiasing: true; color: Theme.gold; opacity: .8 }
            Label {
                id: words
                x: 24
                y: 26
                width: parent.width - 48
                height: parent.height - 46
                text: Breaths.lay(panel.text.replace(/\n/g, ""), width / font.pixelSize)
                wrapMode: Text.Wrap
                fontSizeMode: Text.Fit
                minimumPixelSize: 17
                font.pixelSize: 23
                font.weight: Font.Bold
                lineHeight: 1.15
            }
        }
        Item {
            id: page
            readonly property real foot: panel.height - area.y - area.height
            y: panel.head
            width: 750
            height: area.height - panel.head + foot
            transform: Translate {
                y: panel.owner.entered ? 0 : page.height
                Behavior on y { NumberAnimation { duration: 420; easing.type: Easing.OutCubic } }
            }
            Card {
                x: -area.x
                width: panel.width
                height: parent.height + 60
                radius: 48
                raised: true
                color: Theme.paper
            }
        }
    }
}
