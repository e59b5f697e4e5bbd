import QtQuick
import Qt.labs.qmlmodels
import Velmina

// The room's rows, the newest at the bottom. They are recycled, and the view keeps its place when rows come in elsewhere.
ListView {
    id: list

    property real pulled: 0
    property bool there: false // she sees it: what comes from now on comes before her eyes
    property Item newest
    property real newestPlace
    property real spaceAbove: 0
    property real spaceBelow: 14

    function follow(animated) {
        glide.stop()
        const from = contentY
        positionViewAtBeginning()
        const to = contentY
        if (!animated || Math.abs(to - from) > height * 2) return
        contentY = from
        glide.from = from
        glide.to = to
        glide.start()
    }

    objectName: "chatMessageList"
    verticalLayoutDirection: ListView.BottomToTop
    reuseItems: true
    cacheBuffer: 400
    boundsBehavior: Flickable.StopAtBounds // the view's own elastic pull twitches when a row is recycled meanwhile
    flickDeceleration: 2600
    maximumFlickVelocity: 9000
    // The list runs from the bottom up: its header lies below the newest row.
    header: Item { height: list.spaceBelow }
    footer: Item { height: list.spaceAbove }

    // Pulled past an end, the rows follow the finger half the way; let go far enough, more messages come.
    PointHandler {
        id: finger

        property real end // where the finger was when the end was reached

        target: null
        onActiveChanged: {
            if (active) {
                end = point.scenePosition.y
                back.stop()
                return
            }
            if (list.pulled > 40) list.model.wantToSeeOldMsg()
            else if (list.pulled < -40) list.model.wantToSeeNewMsg()
            back.start()
        }
        onPointChanged: {
            if (!active) return
            const way = point.scenePosition.y - end
            const past = way > 0 ? list.atYBeginning : list.atYEnd
            if (!past) end = point.scenePosition.y
            list.pulled = past ? way * .45 : 0
        }
    }
    transform: Translate { y: list.pulled }
    NumberAnimation {
        id: back
        target: list
        property: "pulled"
        to: 0
        duration: Theme.motionSlide
        easing.type: Easing.OutCubic
    }
    NumberAnimation {
        id: glide
        target: list
        property: "contentY"
        duration: Theme.motionSlide
        easing.type: Easing.OutCubic
    }
    onDraggingChanged: if (dragging) glide.stop()
    onHeightChanged: if (glide.running) follow(false) // its goal has moved
    Connections {
        target: list.model
        function onNewestWanted(animated) {
            list.follow(animated)
            if (!animated) list.there = true
        }
        // At its end the view would jump to what comes in below: it stays with the row that was the newest.
        function onChanging() {
            list.newest = list.atYEnd ? list.itemAtIndex(0) : null
            if (list.newest) list.newestPlace = list.newest.y - list.contentY
        }
        function onChanged(below) {
            if (!list.newest || !below) return
            list.positionViewAtIndex(below, ListView.Beginning)
            list.newest = list.itemAtIndex(below) // it may have been recycled meanwhile
            if (list.newest) list.contentY = list.newest.y - list.newestPlace
        }
    }

    delegate: DelegateChooser {
        role: "kind"
        DelegateChoice { roleValue: "text"; ChatTextRow {} }
        DelegateChoice { roleValue: "date"; ChatDateRow {} }
        DelegateChoice { roleValue: "cancel"; ChatDateRow {} }
        DelegateChoice { roleValue: "stamp"; ChatStampRow {} }
        DelegateChoice { roleValue: "voice"; ChatVoiceRow {} }
        DelegateChoice { roleValue: "gift"; ChatGiftRow {} }
        DelegateChoice { ChatCallRow {} }
    }
}
