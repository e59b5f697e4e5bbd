import QtQuick
import Velmina

// Which words he sends her each day: a bundle of letters for each set, and one row for none.
TodayWordScreen {
    id: screen

    component Bundle: Item {
        id: item
        required property var row
        readonly property bool none: !row.id
        width: 750
        height: none ? 112 : 292

        Pressable {
            objectName: "categoryButton"
            x: 32
            width: 686
            height: parent.height
            enabled: !item.row.locked
            onClicked: screen.SetCurrentCategory(item.row.id)
            Card {
                anchors.fill: parent
                radius: 40
                color: item.row.current ? Theme.tint : Theme.card
                border.width: item.row.current ? 5 : 0
                border.color: Theme.accent
            }
        }
        Item {
            x: 32
            width: 686
            height: parent.height

            Item { // the letters of the set, the newest on top
                visible: !item.none
                Envelope { x: 42; y: 62; width: 276; height: 186; rotation: 7 }
                Envelope { x: 34; y: 62; width: 276; height: 186; rotation: -6 }
                Photo {
                    x: 22
                    y: 36
                    width: 312
                    height: 199
                    rim: 6
                    rotation: 1.5
                    enabled: false
                    name: item.row.picture
                    tape: String(Theme.gold)
                }
                Rectangle {
                    visible: item.row.locked
                    x: 28
                    y: 42
                    width: 300
                    height: 187
                    rotation: 1.5
                    radius: 6
                    color: Theme.dark ? "#80180C1C" : "#70FFFFFF"
                }
                Art { objectName: "lockIcon"; visible: item.row.locked; x: 136; y: 92; width: 84; height: 84; name: "UI/ui_lock" }
            }
            Label {
                objectName: "ItemNameText"
                x: item.none ? 116 : 362
                y: item.none ? 0 : 34
                width: item.none ? 400 : 300
                height: item.none ? parent.height : 112
                verticalAlignment: item.none ? Text.AlignVCenter : Text.AlignTop
                wrapMode: Text.Wrap
                text: Breaths.lay(item.row.name, width / font.pixelSize)
                font.pixelSize: 32
                font.weight: Font.Black
                fontSizeMode: Text.Fit
                minimumPixelSize: 20
            }
            Rectangle { // checkBox
                visible: !item.row.locked
                x: item.none ? 34 : 362
                y: item.none ? 28 : 192
                width: 56; height: 56; radius: 28
                color: Theme.card
                border.width: 4
                border.color: item.row.current ? Theme.accent : Theme.line
                Art { objectName: "checkMark"; visible: item.row.current; anchors.centerIn: parent; width: 60; height: 60; name: "UI/ui_check" }
            }
            SoftButton {
                objectName: "confirmationButton"
                visible: !item.none && !item.row.locked
                x: 440
                y: 182
                width: 216
                height: 78
                kind: "quiet"
                size: 28
                text: Texts.get("Common-Confirm-text")
                onClicked: screen.ShowTheater(item.row.id)
            }
            SoftButton {
                objectName: "exchangeButton"
                visible: item.row.locked
                x: 362
                y: 178
                width: 294
                height: 82
                kind: "gold"
                size: 29
                icon: "UI/currency_paid_love"
                text: item.row.price + "　" + Texts.get("Common-Exchange-text")
                onClicked: screen.BuyTodayWordCategory(item.row.id)
            }
            Art { objectName: "imageNew"; visible: item.row.fresh; x: -16; y: -26; width: 104; height: 104; name: "UI/ui_new" }
        }
    }
    MemoryPage {
        id: panel
        owner: screen
        title: Texts.get("10-1-1TodayWord-text")
        text: Texts.get("10-5-1TodayWordDescription-text")
        pose: "happy"
        head: Math.round(Math.max(360, Math.min(760, height - 880))) // few sets: the rest of the room is his

        ListView {
            objectName: "todayWordSettingList"
            width: 750
            height: panel.pageHeight
            topMargin: 40
            bottomMargin: 40
            spacing: 26
            model: screen.rows
            delegate: Bundle {}
        }
    }
}
