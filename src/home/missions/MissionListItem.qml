import QtQuick
import Velmina

// One mission: what for, how far she is, and the way there, or to the present box once it is done.
Card {
    id: item

    required property var row // as the screen's model gives it
    signal challenge
    signal presentBox

    width: 750 - 2 * Theme.spaceEdge
    height: 208
    radius: 40
    flat: row.received
    color: row.received ? Qt.alpha(Theme.card, .55) : Theme.card
    border.width: row.achieved && !row.received ? 5 : 0
    border.color: Theme.gold

    Art { x: 22; y: 24; width: 118; height: 118; opacity: item.row.received ? .5 : 1; name: "UI/common_item_plate" }
    Art {
        objectName: "imageIcon"
        x: 40
        y: 40
        width: 82
        height: 82
        opacity: item.row.received ? .5 : 1
        name: item.row.icon
    }
    Label {
        objectName: "textTitle"
        x: 162
        y: 26
        width: parent.width - x - 28
        text: item.row.title
        elide: Text.ElideRight
        font.pixelSize: 30
        font.weight: Font.Black
        opacity: item.row.received ? .6 : 1
    }
    Label {
        objectName: "textDescription"
        x: 162
        y: 70
        width: parent.width - x - 28
        text: item.row.text
        elide: Text.ElideRight
        font.pixelSize: 24
        color: Theme.inkSoft
    }
    ProgressBar {
        objectName: "imageProgress"
        x: 162
        y: 146
        width: 156
        height: 20
        value: item.row.progress
        fill: item.row.achieved ? Theme.gold : Theme.accent
        opacity: item.row.received ? .5 : 1
    }
    Label {
        objectName: "textProgress"
        x: 330
        y: 140
        width: 76
        text: item.row.count
        font.pixelSize: 24
        font.weight: Font.Black
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 14
        color: Theme.inkSoft
    }
    SoftButton {
        objectName: "buttonChallenge"
        visible: !item.row.achieved
        x: parent.width - width - 24
        y: 116
        width: 236
        height: 70
        size: 26
        kind: "quiet"
        text: Texts.get("2-3-1MissionChallenge-text")
        se: item.row.notice ? Se.Popup : Se.Select
        onClicked: item.challenge()
    }
    SoftButton {
        objectName: "buttonPresentBox"
        visible: item.row.achieved
        enabled: !item.row.received
        x: parent.width - width - 24
        y: 116
        width: 236
        height: 70
        size: 26
        kind: item.row.received ? "quiet" : "main"
        text: item.row.received ? "" : Texts.get("2-3-1MissionPresentBox-text") // the stamp lies there instead
        onClicked: item.presentBox()
    }
    Art {
        objectName: "objectsGotReward"
        visible: item.row.received
        x: parent.width - width - 66
        y: 74
        width: 150
        height: 150
        name: "UI/mark_received"
    }
    Art {
        objectName: "imageClear"
        visible: item.row.achieved
        x: 6
        y: 84
        width: 150
        height: 110
        name: "UI/mark_clear"
    }
}
