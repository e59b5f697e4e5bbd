import QtQuick
import Velmina

// The menu at the foot of the room, and her store of food in its place: he and the pet stay in sight while she chooses.
PetCameraManager {
    id: panels

    property real sideways: 0 // of this place within the screen
    property real screenWidth: width
    readonly property var food: preview // the chosen one
    readonly property bool fed: food.id !== undefined

    // One food and how much of it she has.
    component PetFoodItem: Pressable {
        id: item
        required property int index
        required property var modelData

        objectName: "petFoodItem_" + index
        width: 156
        height: 156
        onClicked: panels.showPetFoodPreview(index)
        Art { anchors.fill: parent; name: "UI/gift_item_plate_00" + (Theme.ibe ? 2 : 5) }
        Art { objectName: "itemImage"; anchors.centerIn: parent; width: 108; height: 108; name: item.modelData.image }
        Badge { objectName: "quantityObject"; x: parent.width - width + 12; y: -12; rim: Theme.card; count: item.modelData.quantity }
    }

    Item {
        objectName: "bottomPanel"
        visible: y < panels.height
        y: panels.height - (panels.menuOn && !panels.foodMenu2 ? 226 : -40)
        width: 750
        height: 226
        Behavior on y { NumberAnimation { duration: Theme.motionSlide; easing.type: Easing.OutBack; easing.overshoot: 1 } }

        PetCameraTool {
            objectName: "thumbButton"
            x: 92
            y: 34
            label: Texts.get("7-1-1PetCameraAlbum-text")
            onClicked: panels.GoToAlbum()
            Art { anchors.centerIn: parent; width: 76; height: 76; name: "2DStoreMerchandiseIcons/item_008" }
        }
        PetCameraShutter { objectName: "shutterButton"; x: 291; se: Se.Shutter; busy: panels.saving; onClicked: panels.takeScreenshot() }
        PetCameraFood { objectName: "showPetFoodMenuButton"; x: 530; y: 34; onClicked: panels.ShowPetfoodList() }
    }
    Card {
        objectName: "foodMenu2"
        visible: y < panels.height
        x: -panels.sideways
        y: panels.height - (panels.foodMenu2 ? 356 : -60)
        width: panels.screenWidth
        height: 700
        radius: Theme.radiusSheet
        raised: true
        Behavior on y { NumberAnimation { duration: Theme.motionSlide; easing.type: Easing.OutCubic } }

        InputShield { anchors.fill: parent }
        Item {
            x: panels.sideways + 32
            y: 28
            width: 686
            height: 300

            Label { y: 12; text: Texts.get("7-1-1PetCameraFood-text"); font.pixelSize: Theme.typeHeading; font.weight: Font.Black }
            SignButton {
                objectName: "closePetFoodMenuButton"
                x: parent.width - 68
                width: 68
                sign: "close"
                onClicked: panels.HideFoodPanel()
            }
            ListView {
                visible: !panels.fed && count > 0
                x: -32
                y: 84
                width: 750
                height: 200
                orientation: ListView.Horizontal
                leftMargin: 36
                rightMargin: 36
                spacing: 26
                model: panels.foods
                delegate: PetFoodItem { y: 16 }
            }
            Row {
                visible: !panels.foods.length
                y: 60
                anchors.horizontalCenter: parent.horizontalCenter
                spacing: 24
                Art { width: 210; height: 210; name: "2DPetImages/pet_0" + (Theme.ibe ? 1 : 0) + "_box" }
                Label {
                    objectName: "noPetFoodText"
                    anchors.verticalCenter: parent.verticalCenter
                    text: Texts.get("7-1-1PetCametaNoPetFood-text")
                    font.weight: Font.Bold
                }
            }
            Rectangle { // in place of the list, so that the pet stays in sight
                objectName: "foodPreviewComponent"
                visible: panels.fed
                y: 88
                width: parent.width
                height: 188
                radius: Theme.radiusCard
                color: Theme.tint

                Art {
                    objectName: "ItemImage"
                    x: 56
                    anchors.verticalCenter: parent.verticalCenter
                    width: 152
                    height: 152
                    name: panels.food.image ?? ""
                    onNameChanged: if (name) bounce.restart()
                    NumberAnimation on scale { id: bounce; from: .7; to: 1; duration: 260; easing.type: Easing.OutBack }
                }
                Label {
                    objectName: "ItemName"
                    x: 250
                    y: 14
                    width: 330
                    horizontalAlignment: Text.AlignHCenter
                    text: panels.food.name ?? ""
                    font.pixelSize: 25
                    font.weight: Font.Black
                    fontSizeMode: Text.HorizontalFit
                    minimumPixelSize: 16
                }
                SoftButton { objectName: "sendPetFood"; x: 250; y: 62; width: 330; text: Texts.get("7-1-1PetCameraFeed-text"); busy: Deal.busy; onClicked: panels.SendPetFood() }
                SignButton {
                    objectName: "closeFoodPreview"
                    x: parent.width - 78
                    y: 14
                    width: 64
                    kind: "plain"
                    sign: "close"
                    onClicked: panels.ClosePetFoodPreview()
                }
            }
        }
    }
}
