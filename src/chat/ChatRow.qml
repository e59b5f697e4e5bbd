import QtQuick
import Velmina

// What all rows of somebody share: whose face, when, on which side. The content lies in `body`.
Item {
    id: row

    required property int index
    required property string key
    required property bool mine
    required property string time // her own also tells here that he has read it
    required property bool first
    required property bool leaving // hers, and the server has not got it yet
    property real bodyWidth: 0
    property real bodyHeight: 0
    property real timed: 1 // how much of its time shows
    readonly property var talk: ListView.view
    default property alias items: body.data

    width: ListView.view ? ListView.view.width : 750
    height: bodyHeight + 30 // the first of several gets some air above

    // A new row comes up to its place.
    ListView.onAdd: if (index === 0 && talk.there) entrance.restart()
    ListView.onPooled: entrance.complete()
    ParallelAnimation {
        id: entrance
        NumberAnimation { target: mover; property: "y"; from: 46; to: 0; duration: Theme.motionSlide; easing.type: Easing.OutCubic }
        NumberAnimation { target: mover; property: "opacity"; from: 0; to: 1; duration: Theme.motionSlide * .7 }
        NumberAnimation { target: mover; property: "scale"; from: .92; to: 1; duration: Theme.motionSlide; easing.type: Easing.OutBack }
    }

    Item {
        id: mover
        width: row.width
        height: row.height
        transformOrigin: row.mine ? Item.BottomRight : Item.BottomLeft

        Pic {
            visible: row.first
            x: row.mine ? row.width - 22 - width : 22
            y: 8
            width: row.mine ? 64 : 84
            height: width
            radius: width / 2
            source: !row.first ? "" : row.mine ? HerPicture.source : "image://art/2DBoyfriendIcons/" + Theme.boy + (Theme.dark ? "_y" : "")

            AnimatedButton {
                objectName: "buttonIcon"
                anchors.fill: parent
                clickTime: 0
                enabled: !row.mine
                onClicked: row.ListView.view.model.faceTapped()
            }
        }
        Item {
            id: body
            x: row.mine ? row.width - 100 - width : 122
            y: 8
            width: row.bodyWidth
            height: row.bodyHeight
        }
        Label { // what arrives at once, as nearly all does, never shows it
            id: sending
            visible: opacity > 0
            opacity: 0
            x: when.x + when.width - width
            y: when.y - height
            text: Texts.get("5-1-1ChatSending-text")
            font.pixelSize: Theme.typeTiny
            color: Theme.inkSoft
            states: State {
                name: "waits"
                when: row.leaving
                PropertyChanges { target: sending; opacity: 1 }
            }
            transitions: Transition {
                to: "waits"
                SequentialAnimation {
                    PauseAnimation { duration: 900 }
                    NumberAnimation { property: "opacity"; duration: Theme.motionSlide }
                }
            }
        }
        Label {
            id: when
            opacity: row.timed
            x: row.mine ? body.x - width - 12 : body.x + body.width + 12
            y: body.y + body.height - height
            horizontalAlignment: row.mine ? Text.AlignRight : Text.AlignLeft
            text: row.time
            font.pixelSize: Theme.typeTiny
            color: Theme.inkSoft
        }
    }
}
