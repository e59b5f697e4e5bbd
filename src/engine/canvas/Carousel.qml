import QtQuick

// Pages that snap, turn endlessly, and turn by themselves when nobody touches them. Delegates are as large as it is.
PathView {
    id: carousel

    property int interval: 0 // milliseconds a page; 0: only by hand

    clip: true
    interactive: count > 1
    pathItemCount: Math.min(3, count)
    snapMode: PathView.SnapOneItem
    highlightRangeMode: PathView.StrictlyEnforceRange
    preferredHighlightBegin: .5
    preferredHighlightEnd: .5
    highlightMoveDuration: 320
    path: Path {
        startX: carousel.width / 2 - carousel.width * carousel.pathItemCount / 2
        startY: carousel.height / 2
        PathLine { relativeX: carousel.width * carousel.pathItemCount; relativeY: 0 }
    }

    Timer {
        running: carousel.interval > 0 && carousel.count > 1 && carousel.visible && !carousel.dragging && !carousel.moving
        interval: Math.max(1, carousel.interval)
        repeat: true
        onTriggered: carousel.incrementCurrentIndex()
    }
}
