import QtQuick
import Velmina

ChatSelectBoyScreen {
    id: screen

    Paper {
        anchors.fill: parent
        signs: true
    }
    CanvasSafeArea {
        TopBar {
            id: head
            title: "トーク"
            onBackTapped: screen.onPressBackButton()
        }
        ListView {
            anchors.fill: parent
            anchors.topMargin: head.height + 8
            model: screen.rooms
            spacing: 20
            topMargin: 12
            boundsBehavior: contentHeight > height ? Flickable.DragAndOvershootBounds : Flickable.StopAtBounds
            delegate: ChatSelectBoyListItem {
                x: Theme.spaceEdge
                onClicked: screen.onClickListItem(room.boyId)
            }
        }
    }
}
