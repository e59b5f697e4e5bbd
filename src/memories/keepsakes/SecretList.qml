import QtQuick
import Velmina

// His secrets are letters: some sealed, some with a present, some already read.
SecretList {
    id: screen

    onRestarted: grid.positionViewAtBeginning()

    component Letter: Pressable { // BoyfriendSecretsListItem
        id: item
        required property int index
        required property var row
        readonly property bool locked: row.locked
        readonly property bool claimed: row.claimed
        width: 343
        height: 250
        enabled: !locked
        onClicked: screen.Tap(row.id)
        Envelope {
            objectName: item.locked ? "imageLock" : item.claimed ? "" : "imageBox"
            x: 8; y: 12; width: 327; height: 218
            rotation: [-1.2, 1, .8, -.8][item.index & 3]
            open: item.claimed
            seal: item.locked ? "UI/ui_lock" : "2DStoreMerchandiseIcons/reward_001"
            Rectangle {
                x: 20
                y: -10
                width: parent.width - 40
                height: 140
                radius: 10
                color: Theme.photoPaper
                border.width: 2
                border.color: Theme.line
            }
            Pic { // he looks out of it
                x: (parent.width - width) / 2; y: 0; width: 196; height: 116; radius: 8
                name: "Portraits/portrait_" + Theme.boy + ["_love", "_day", "_pajama", "_phone"][item.index & 3]
            }
        }
        Art {
            objectName: "objectGet"
            visible: item.claimed
            x: 226
            y: 4
            width: 122
            height: 84
            rotation: 4
            name: "UI/mark_received"
        }
        Label {
            objectName: "textTitle"
            x: 28; y: 146; width: 287; height: 76
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
            text: item.row.title
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 15
            font.pixelSize: 26
            font.weight: Font.Black
            color: item.locked ? Theme.inkSoft : Theme.ink
        }
    }
    MemoryPage {
        id: page
        owner: screen
        title: screen.title
        text: Texts.get("10-3-1Description-text")
        pose: "shy"

        Segments {
            x: 32; y: 32; width: 470
            names: [Texts.get("10-1-1TabStory-text"), Texts.get("10-1-1TabChat-text")]
            current: screen.tab
            onChosen: index => screen.ShowTab(index)
        }
        SoftButton {
            objectName: "sortButton"
            x: 520; y: 34; width: 198; height: 76
            kind: "quiet"
            size: 25
            sign: "sort"
            text: Texts.get(["10-3-1SortDefault-text", "Common-SortNew-text", "Common-SortOld-text"][screen.order])
            onClicked: screen.ChangeOrder()
        }
        GridView {
            id: grid
            objectName: "secretList"
            x: 32; y: 132
            width: 686
            height: page.pageHeight - y
            clip: true
            cellWidth: 343
            cellHeight: 250
            bottomMargin: 40
            model: screen.rows
            delegate: Letter {}
        }
    }
}
