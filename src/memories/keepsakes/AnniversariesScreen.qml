import QtQuick
import Velmina

// Their days as leaves of a calendar. He already holds the present for the next one.
AnniversariesScreen {
    id: screen

    component Leaf: Item {
        property string date
        readonly property var parts: date.split("/")
        width: 108
        height: 128
        SoftShadow { radius: 18; drop: 5 }
        Rectangle {
            anchors.fill: parent
            radius: 18
            color: Theme.photoPaper
        }
        Rectangle {
            width: parent.width
            height: 40
            radius: 18
            color: Theme.accentFill
            Rectangle { y: 20; width: parent.width; height: 20; color: parent.color }
        }
        Repeater {
            model: 2
            Rectangle {
                required property int index
                x: 26 + index * 46
                y: -8
                width: 10
                height: 22
                radius: 5
                color: Theme.outline
            }
        }
        Label {
            width: parent.width
            y: 9
            horizontalAlignment: Text.AlignHCenter
            text: parent.parts.length > 2 ? parent.parts[0] : ""
            font.pixelSize: 21
            font.weight: Font.Black
            color: Theme.accentInk
        }
        Label {
            width: parent.width
            y: 44
            height: 82
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
            text: parent.parts.length > 2 ? Number(parent.parts[1]) + "/" + Number(parent.parts[2]) : "♥"
            font.pixelSize: 37
            font.weight: Font.Black
            color: Theme.outline
        }
    }
    component Day: Item { // TwoMemoryAnniversaryListItem
        id: day
        required property int index
        required property var row
        readonly property bool reached: row.reached
        readonly property bool claimed: row.claimed
        width: 686
        height: 190
        Card { anchors.fill: parent; radius: 34; color: day.reached && !day.claimed ? Theme.tint : Theme.card }
        Column { // the thread from day to day
            visible: day.index
            x: 73
            y: -25
            spacing: 7
            Repeater { model: 4; Rectangle { width: 9; height: 9; radius: 5; color: Theme.accent; opacity: .5 } }
        }
        Leaf { objectName: "dateText"; x: 24; y: 34; date: day.row.date; opacity: day.claimed ? .7 : 1 }
        Label {
            objectName: "titleText"
            x: 156; y: 20; width: 340
            text: day.row.title
            font.pixelSize: 31
            font.weight: Font.Black
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 22
        }
        Label {
            objectName: "statusText"
            anchors.right: parent.right
            anchors.rightMargin: 28
            y: 24
            text: day.row.status
            font.pixelSize: 28
            font.weight: Font.Black
            color: day.reached ? Theme.inkMint : Theme.inkAccent
        }
        ProgressBar {
            objectName: "anniversarySlider"
            x: 156
            y: 74
            width: 502
            height: 18
            value: day.row.progress
            fill: day.reached ? Theme.mint : Theme.accent
            opacity: day.claimed ? .5 : 1
        }
        Row { // textRewards, spriteRewards
            x: 156; y: 110
            spacing: 10
            transformOrigin: Item.Left
            scale: Math.min(1, (day.reached || day.claimed ? 326 : 500) / Math.max(1, width))
            Repeater {
                model: day.row.rewards
                Row {
                    required property var modelData
                    Art {
                        width: 52
                        height: 52
                        name: parent.modelData[0]
                    }
                    Label {
                        anchors.verticalCenter: parent.verticalCenter
                        text: "x" + parent.modelData[1]
                        font.pixelSize: 24
                        font.weight: Font.Black
                    }
                }
            }
        }
        SoftButton {
            objectName: "getButton"
            visible: day.reached && !day.claimed
            x: 494
            y: 104
            width: 168
            height: 66
            size: 27
            text: Texts.get("10-1-1Get-text")
            onClicked: screen.GetAnniversaryReward(day.row.id)
        }
        Art {
            objectName: "imageIconDark"
            visible: day.claimed
            x: 524
            y: 94
            width: 140
            height: 96
            name: "UI/mark_received"
        }
    }
    MemoryPage {
        id: page
        owner: screen
        title: Texts.get("10-2-1Title-text")
        text: screen.note
        pose: "happy"

        ListView {
            objectName: "anniversaryList"
            y: 12 // below the round corners
            width: 750
            height: page.pageHeight - y
            clip: true
            topMargin: 24
            bottomMargin: 40
            spacing: 20
            model: screen.rows
            delegate: Day { x: 32 }
        }
    }
}
