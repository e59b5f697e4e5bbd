import QtQuick
import Velmina

// Their photo book: two pictures a line, each in the frame of its kind.
MemoryPictureScreen {
    id: screen

    component Still: Pressable {
        id: still
        required property var row
        readonly property bool locked: !row.unlocked
        objectName: "buttonStill"
        width: 359
        height: 506
        enabled: !locked
        se: row.voiced ? Se.None : Se.Select // what he says is the answer to the tap
        onClicked: screen.View(row.id)

        Item {
            x: 11; y: 8
            width: 336; height: 436
            rotation: [-1.4, 1.1, 1.3, -1][still.row.nth % 4]
            readonly property bool dim: still.locked && Theme.dark // the pages with a lock are light
            SoftShadow { radius: 20; drop: 8 }
            Rectangle { anchors.fill: parent; anchors.margins: 6; radius: 14; color: Theme.dark ? Theme.card : "white" }
            Art {
                objectName: still.locked ? "imageLock" : "imageThumbnail"
                anchors.centerIn: parent
                width: parent.dim ? 110 : 300
                height: parent.dim ? 110 : 400
                name: parent.dim ? "UI/ui_lock" : still.locked ? "UI/still_lock_" + still.row.frame : still.row.picture
            }
            Art { objectName: "imageFrame"; anchors.fill: parent; opacity: parent.dim ? .35 : 1; name: "UI/still_frame_" + still.row.frame }
            Rectangle {
                objectName: still.row.icon === "gift" ? "imageIconGiftStory" : still.row.frame === "half" ? "imageIconHalfAnniversaryVoice" : "imageIconVoice"
                visible: still.row.icon
                x: 246; y: 346; width: 60; height: 60; radius: 30
                color: Theme.card
                border.width: still.row.frame === "half" ? 5 : 0
                border.color: Theme.gold
                Sign { anchors.centerIn: parent; width: 34; sign: still.row.icon }
            }
            Art { objectName: "imageNew"; visible: still.row.fresh; x: -20; y: -24; width: 104; height: 104; name: "UI/ui_new" }
        }
        Label {
            objectName: "textDescription"
            x: 16; y: 452
            width: 327
            horizontalAlignment: Text.AlignHCenter
            text: still.row.title
            font.pixelSize: 27
            font.weight: Font.Black
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 18
            elide: Text.ElideRight
            color: still.locked ? Theme.inkSoft : Theme.ink
        }
    }
    Paper { anchors.fill: parent }
    CanvasSafeArea {
        id: area

        GridView {
            id: list
            objectName: "memoryPictureList"
            x: 16; y: 212
            width: 718
            height: screen.height - area.y - y
            topMargin: 26
            bottomMargin: 60
            cellWidth: 359
            cellHeight: 516
            model: screen.rows
            delegate: Still {}
        }
        EmptyBox { visible: !screen.rows.count; anchors.centerIn: parent; text: Texts.get("10-1-1Blank-text") }
        Item { // the cover of the book stays above its pages
            width: 750
            height: 222
            Card { x: -area.x; y: -area.y - 60; width: screen.width; height: parent.height + area.y + 60; radius: 44 }
            TopBar { title: Texts.get("10-1-1Picture-text"); onBackTapped: screen.Back() }
            Segments {
                x: 32; y: 114
                names: [Texts.get("10-1-1TabMain-text"), Texts.get("10-1-1TabSub-text"), Texts.get("10-1-1TabCross-text"), Texts.get("10-1-1TabGift-text")]
                current: screen.tab
                onChosen: index => {
                    if (index === screen.tab) return
                    screen.ShowTab(index)
                    list.positionViewAtBeginning()
                }
            }
        }
    }
    MemoryStillViewPanel {
        anchors.fill: parent
        still: screen.viewing
        onCloseTapped: screen.CloseStill()
    }
}
