import QtQuick

// Pages that snap and turn endlessly, also by themselves when nobody touches them. Delegates are as large as it is.
PathView {
    id: carousel

    property int interval: 0 // milliseconds a page; 0: it does not turn by itself
    property real gap: 0     // between two pages
    readonly property real length: (width + gap) * pathItemCount

    clip: true
    interactive: count > 1
    pathItemCount: Math.max(1, Math.min(3, count))
    snapMode: PathView.SnapOneItem
    highlightRangeMode: PathView.StrictlyEnforceRange
    preferredHighlightBegin: .5
    preferredHighlightEnd: .5
    highlightMoveDuration: 420
    path: Path {
        startX: (carousel.width - carousel.length) / 2
        startY: carousel.height / 2
        PathLine { relativeX: carousel.length; relativeY: 0 }
    }

    Timer {
        running: carousel.interval > 0 && carousel.count > 1 && carousel.visible && !carousel.moving
        interval: Math.max(1, carousel.interval)
        repeat: true
        onTriggered: carousel.incrementCurrentIndex()
    }
}
