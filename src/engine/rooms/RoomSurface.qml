import QtQuick
import Velmina

// Fills the canvas, but counts in the window's own points: what is drawn in 3D has exactly as many pixels as are seen.
Item {
    readonly property real unit: parent && parent.width > 0 && Window.window ? Window.window.width / parent.width : 1

    visible: RoomStage.seen
    width: parent ? Math.round(parent.width * unit) : 0
    height: parent ? Math.round(parent.height * unit) : 0
    scale: 1 / unit
    transformOrigin: Item.TopLeft
}
