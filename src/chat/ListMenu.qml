import QtQuick
import Velmina

// The drawer: stamps by group, or the presents she holds. He peeks over its edge to see what she picks.
ListMenu {
    id: menu

    readonly property real drawer: stamps ? 636 : 760
    readonly property bool empty: !stamps && !presents.count

    dialogUiView: view
    // Later: what makes way for it begins to move, and an animation that begins moves this view on at once.
    readonly property real covered: view.motion * (drawer + raised)
    function makeWay() { cover = covered }
    onCoveredChanged: Qt.callLater(makeWay) // qmllint disable
    property real raised: stamps ? preview ? 316 : 0 : 170 // what stands above it
    Behavior on raised { // apart from the view's own way: an animation that begins moves that on at once
        enabled: view.visibility === 1
        NumberAnimation { duration: Theme.motionSlide; easing.type: Easing.OutCubic }
    }

    component StampGroup: Pressable {
        id: cell
        required property var row
        objectName: "stampGroup_" + row.id
        width: 116
        height: 116
        onClicked: menu.afterClickingStampGroup(row.id)
        Rectangle {
            objectName: "selectImage"
            visible: cell.row.selected
            anchors.fill: parent
            radius: 36
            color: Theme.tint
            border.width: 5
            border.color: Theme.accent
        }
        Art {
            anchors.centerIn: parent
            width: 92
            height: 92
            opacity: cell.row.owned ? 1 : .5
            name: cell.row.picture
        }
        Art { objectName: "lockimage"; visible: !cell.row.owned; x: 74; y: 72; width: 42; height: 42; name: "UI/ui_lock" }
    }
    component Present: Pressable {
        id: present
        required property var row
        objectName: "present_" + row.id
        width: 152
        height: 152
        onClicked: menu.onClickItem(row.id)
        Art { anchors.fill: parent; name: "UI/common_item_plate" }
        Art { anchors.centerIn: parent; width: 106; height: 106; name: present.row.picture }
        Badge { objectName: "quantityText"; x: 152 - width + 12; y: -10; rim: Theme.card; count: present.row.number }
    }

    AnimatedView {
        id: view
        anchors.fill: parent
        showTime: Theme.motionSlide
        hideTime: 200

        CanvasSafeArea {
            id: area

            Art { // he wonders which it will be
                visible: !menu.stamps
                x: 480
                y: sheet.y - 196 * view.visibility
                width: 240
                height: 320
                name: "2DCharacterImages/character_" + Theme.boy + (Theme.dark ? "_y" : "")
            }
            Card {
                id: sheet
                x: -area.x
                y: area.height - menu.drawer * view.motion + (1 - view.visibility) * (menu.height - area.y - area.height)
                width: menu.width
                height: 1100
                radius: Theme.radiusSheet
                raised: true

                InputShield { anchors.fill: parent }
                Item {
                    x: area.x
                    width: 750
                    height: 760

                    Label {
                        objectName: "headerText"
                        x: 36
                        y: 40
                        text: menu.headerText
                        font.pixelSize: Theme.typeHeading
                        font.weight: Font.Black
                    }
                    SignButton { objectName: "closeMenuButton"; x: 650; y: 28; width: 68; sign: "close"; onClicked: menu.Close() }

                    ListView {
                        objectName: "horizontalList"
                        visible: menu.stamps
                        y: 116
                        width: 750
                        height: 116
                        orientation: ListView.Horizontal
                        leftMargin: 28
                        rightMargin: 28
                        spacing: 12
                        model: menu.groups
                        delegate: StampGroup {}
                    }
                    GridView {
                        objectName: "stampListContent"
                        visible: menu.stamps
                        x: 28
                        y: 252
                        width: 712
                        height: menu.drawer - y
                        clip: true
                        topMargin: 8
                        cellWidth: 178
                        cellHeight: 176
                        model: menu.pictures
                        delegate: Pressable {
                            id: stamp
                            required property string modelData
                            objectName: modelData
                            width: 160
                            height: 160
                            onClicked: menu.showItemPreview(modelData)
                            Art { anchors.fill: parent; name: "2DStamps/" + stamp.modelData }
                        }
                    }
                    GridView {
                        objectName: "presentListContent"
                        visible: !menu.stamps
                        x: 32
                        y: 112
                        width: 700
                        height: 500
                        clip: true
                        topMargin: 16
                        cellWidth: 174
                        cellHeight: 180
                        model: menu.presents
                        delegate: Present {}
                    }
                    Column {
                        visible: menu.empty
                        anchors.horizontalCenter: parent.horizontalCenter
                        y: 170
                        Art {
                            anchors.horizontalCenter: parent.horizontalCenter
                            width: 270
                            height: 270
                            name: "2DPetImages/pet_0" + (Theme.ibe ? 1 : 0) + "_box"
                        }
                        Label { objectName: "noItemsText"; text: Texts.get("5-1-1ChatNoPresent-text"); font.weight: Font.Bold; color: Theme.inkSoft }
                    }
                    SoftButton {
                        objectName: "goToShopButton"
                        visible: !menu.stamps
                        x: 125
                        y: 632
                        width: 500
                        kind: "quiet"
                        icon: "2DStoreMerchandiseIcons/reward_007"
                        text: Texts.get("5-1-1ChatDrawerStore-text")
                        size: 28
                        onClicked: menu.GoToShopScreen()
                    }
                }
            }
            Card { // the stamp held up before it goes
                id: held
                objectName: "previewPanel"
                property string picture
                property real raise: menu.preview ? 1 : 0
                Behavior on raise { NumberAnimation { duration: Theme.motionSlide; easing.type: Easing.OutBack } }
                visible: opacity > 0
                opacity: Math.min(1, raise * 2) * view.visibility
                scale: .8 + .2 * raise
                x: 32
                y: sheet.y - 316 + (1 - raise) * 80
                width: 686
                height: 292
                radius: Theme.radiusSheet
                raised: true
                Connections {
                    target: menu
                    function onChanged() { if (menu.preview) held.picture = menu.preview }
                }

                InputShield { anchors.fill: parent }
                Pressable { // a tap on it sends it, too
                    objectName: "sendFromPreviewButton"
                    x: 40
                    y: 14
                    width: 264
                    height: 264
                    se: Se.None
                    onClicked: menu.SendStamp()
                    Art { objectName: "itemImage"; anchors.fill: parent; name: held.picture ? "2DStamps/" + held.picture : "" }
                }
                SoftButton {
                    objectName: "sendButton"
                    x: 340
                    y: 112
                    width: 300
                    se: Se.None
                    text: Texts.get("5-1-1ChatSendButton-text")
                    busy: menu.room?.sending ?? false
                    onClicked: menu.SendStamp()
                }
                Label {
                    visible: menu.room?.waitsLong ?? false
                    x: 320
                    y: 216
                    width: 340
                    text: Breaths.lay(Texts.get("5-1-1ChatWaiting-text"), 340 / 22)
                    horizontalAlignment: Text.AlignHCenter
                    font.pixelSize: 22
                    color: Theme.inkSoft
                }
                SignButton { objectName: "closePreview"; x: 604; y: 16; width: 66; kind: "plain"; sign: "close"; onClicked: menu.ClosePreview() }
            }
        }
    }
}
