import QtQuick
import Qt.labs.qmlmodels
import Velmina

// The room's rows, the newest at the bottom. They are recycled, and the view keeps its place when rows come in elsewhere.
ListView {
    id: list

    property string userIcon
    property real pulled: 0 // past the end at which the finger let go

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
    boundsBehavior: Flickable.DragOverBounds
    flickDeceleration: 2600
    maximumFlickVelocity: 9000
    clip: true

    onDragEnded: {
        const over = 40
        if (verticalOvershoot < -over) model.wantToSeeOldMsg()
        else if (verticalOvershoot > over) model.wantToSeeNewMsg()
    }
    NumberAnimation {
        id: glide
        target: list
        property: "contentY"
        duration: Theme.motionSlide
        easing.type: Easing.OutCubic
    }
    onDraggingChanged: if (dragging) glide.stop()
    Connections {
        target: list.model
        function onNewestWanted(animated) { list.follow(animated) }
    }

    delegate: DelegateChooser {
        role: "kind"
        DelegateChoice { roleValue: "text"; ChatTextRow { userIcon: list.userIcon } }
        DelegateChoice { roleValue: "date"; ChatDateRow {} }
        DelegateChoice { roleValue: "cancel"; ChatDateRow {} }
        DelegateChoice { roleValue: "stamp"; ChatStampRow { userIcon: list.userIcon } }
        DelegateChoice { ChatCardRow { userIcon: list.userIcon } }
    }
}
