import QtQuick
import Velmina

// What the pages for developers have in common: a head with the way back, and room below it.
Item {
    id: page

    property alias title: bar.title
    property alias paper: paper.visible // off: what lies below is to be seen
    default property alias items: body.data
    signal leaves

    anchors.fill: parent

    Paper { id: paper; anchors.fill: parent }
    CanvasSafeArea {
        TopBar { id: bar; onBackTapped: page.leaves() }
        Item {
            id: body
            x: Theme.spaceEdge
            y: bar.height + 12
            width: parent.width - 2 * x
            height: parent.height - y
        }
    }
}
