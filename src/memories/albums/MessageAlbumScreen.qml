import QtQuick
import Velmina

// Tapes with his voice. The one that plays turns its reels.
MessageAlbumScreen {
    id: screen

    component Voice: Pressable {
        id: item
        required property var row
        readonly property bool on: row.id === screen.playing
        readonly property bool locked: !row.unlocked
        objectName: "buttonPlayVoice"
        width: 686
        height: 138
        enabled: !locked
        se: Se.None // only he is to be heard
        onClicked: screen.Play(row.id)
        Card {
            anchors.fill: parent
            radius: 34
            color: item.on ? Theme.tint : Theme.card
            flat: item.locked
            opacity: item.locked ? .6 : 1
        }
        Cassette {
            x: 22; y: 20; width: 154
            rotation: item.on ? 0 : [-3, 2, -1][item.row.nth % 3]
            playing: item.on
            shell: item.locked ? Theme.line : [Theme.love, Theme.gold, Theme.mint, Theme.sky][item.row.nth % 4]
            opacity: item.locked ? .5 : 1
        }
        Label {
            objectName: "textDescription"
            x: 202
            y: item.locked ? 0 : 24
            width: 380
            height: item.locked ? parent.height : 46
            verticalAlignment: Text.AlignVCenter
            text: item.row.title
            elide: Text.ElideRight
            font.pixelSize: 30
            font.weight: Font.Black
            color: item.locked ? Theme.inkSoft : Theme.ink
        }
        Row { // his voice, as one sees it
            visible: !item.locked
            x: 202; y: 74
            height: 42
            spacing: 6
            Repeater {
                model: 30
                Rectangle {
                    id: bar
                    required property int index
                    readonly property real loud: .2 + .8 * Math.abs(Math.sin(index * 1.7 + item.row.nth * 2.3) * Math.cos(index * .37 + item.row.nth))
                    anchors.verticalCenter: parent.verticalCenter
                    width: 6
                    height: 40 * loud
                    radius: 3
                    color: item.on ? Theme.accent : Theme.inkSoft
                    opacity: item.on ? 1 : .4
                    SequentialAnimation on scale {
                        running: item.on
                        loops: Animation.Infinite
                        NumberAnimation { to: .4; duration: 260 + bar.index % 5 * 70 }
                        NumberAnimation { to: 1; duration: 260 + bar.index % 4 * 80 }
                    }
                }
            }
        }
        SignButton { // a second tap stops him, it does not pause
            enabled: false
            opacity: 1
            visible: !item.locked
            x: 594
            y: 33
            kind: item.on ? "main" : "tint"
            sign: item.on ? "" : "play"
            Rectangle { visible: item.on; anchors.centerIn: parent; width: 24; height: 24; radius: 6; color: Theme.accentInk }
        }
        Art { objectName: "imageGrayOut"; visible: item.locked; x: 602; y: 41; width: 56; height: 56; name: "UI/ui_lock" }
        Art { objectName: "imageNew"; visible: item.row.fresh; x: -12; y: -22; width: 84; height: 84; name: "UI/ui_new" }
    }
    MemoryPage {
        id: panel
        owner: screen
        title: Texts.get("10-1-1Voice-text")

        Segments {
            x: 32; y: 32
            names: [Texts.get("10-1-1Voice-text"), Texts.get("10-1-1TabGift-text")]
            current: screen.tab
            onChosen: index => {
                if (index === screen.tab) return
                screen.ShowTab(index)
                list.positionViewAtBeginning()
            }
        }
        ListView {
            id: list
            objectName: "messageAlbumList"
            x: 0; y: 132
            width: 750
            height: panel.pageHeight - y
            clip: true
            topMargin: 24
            bottomMargin: 40
            spacing: 20
            model: screen.rows
            delegate: Item {
                required property var row
                width: 750
                height: 138
                Voice { x: 32; row: parent.row }
            }
        }
        EmptyBox {
            visible: !screen.rows.count
            anchors.horizontalCenter: parent.horizontalCenter
            y: 220
            text: Texts.get("10-1-1Blank-text")
        }
    }
}
