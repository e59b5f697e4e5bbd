import QtQuick
import Velmina

// A shelf in his room: what they have reached stands on it, what is still to come is a shadow.
TrophyList {
    id: screen

    component Cup: Pressable { // TrophyItem
        id: cup
        required property int index
        required property var row
        readonly property bool locked: row.locked
        readonly property bool claimed: row.claimed
        width: 228
        height: 296
        enabled: !locked
        onClicked: screen.Tap(row.id)
        Rectangle { // one board from wall to wall
            x: cup.index % 3 ? 0 : -40
            y: 196
            width: cup.index % 3 === 1 ? 228 : 268
            height: 20
            color: Qt.tint(Theme.card, Qt.alpha(Theme.accent, .42))
            Rectangle { width: parent.width; height: 4; color: "white"; opacity: Theme.dark ? .15 : .6 }
            Rectangle { y: parent.height; width: parent.width; height: 10; opacity: .08; color: Theme.ink }
        }
        Art {
            objectName: "itemImage"
            x: 26; y: 22; width: 176; height: 176
            name: cup.row.picture + (cup.locked ? "?ink=" + String(Theme.ink).slice(1) : "")
            opacity: cup.locked ? .28 : 1
        }
        Art { objectName: "lockImage"; visible: cup.locked; x: 82; y: 72; width: 64; height: 64; name: "UI/ui_lock" }
        Art {
            objectName: "imageBox"
            visible: !cup.locked && !cup.claimed
            x: 140
            y: 122
            width: 82
            height: 82
            name: "2DStoreMerchandiseIcons/reward_001"
        }
        Art { objectName: "objectGet"; visible: cup.claimed; x: 106; y: 128; width: 122; height: 84; name: "UI/mark_received" }
        Label {
            objectName: "trophyText"
            x: 12; y: 220; width: 204; height: 62
            horizontalAlignment: Text.AlignHCenter
            wrapMode: Text.Wrap
            text: Breaths.lay(cup.row.text.replace(/^(.{5,}を)(?=\d)/, "$1\n"), width / font.pixelSize)
            font.pixelSize: 20
            font.weight: Font.Bold
            lineHeight: 1.1
            color: cup.locked ? Theme.inkSoft : Theme.ink
        }
    }
    MemoryPage {
        id: page
        owner: screen
        title: Texts.get("10-4-1Title-text")
        text: Texts.get("10-4-1Description-text")
        pose: "happy"

        Item { // the boards go on to both walls, but nothing leaves the page above
            x: -1000
            y: 26
            width: 2750
            height: page.pageHeight - y
            clip: true
            GridView {
                objectName: "trophyList"
                x: 1033
                width: 684
                height: parent.height
                bottomMargin: 40
                cellWidth: 228
                cellHeight: 324
                model: screen.rows
                delegate: Cup {}
            }
            Rectangle {
                x: 1033
                width: 684
                height: 26
                gradient: Gradient {
                    GradientStop { position: 0; color: Theme.paper }
                    GradientStop { position: 1; color: Qt.alpha(Theme.paper, 0) }
                }
            }
        }
    }
}
