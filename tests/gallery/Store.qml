import QtQuick
import Velmina

Item {
    TopBar {
        title: "ストア"
        Coin { art: "currency_free_love"; amount: "480" }
        Coin { art: "currency_paid_love"; amount: "50"; plus: true }
    }
    Carousel {
        id: banners
        objectName: "banners"
        x: 24
        y: 128
        width: 702
        height: 224
        gap: 24
        interval: 4000
        model: 3
        delegate: Pic {
            required property int index
            width: 702
            height: 224
            radius: 40
            name: "2DBannerImages/home_banner_0" + (index + 1)
        }
    }
    Dots {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 366
        count: banners.count
        current: banners.currentIndex
    }
    Grid {
        x: 24
        y: 406
        columns: 3
        columnSpacing: 27
        rowSpacing: 24
        Repeater {
            model: [["gift_003", "季節の花束", "30", 1], ["gift_002", "板チョコ", "10", 5], ["gift_004", "おそろいマグ", "45", 2],
                    ["gift_005", "手編みマフラー", "60", 1], ["gift_006", "腕時計", "120", 4], ["gift_007", "ギター", "", 3]]
            Card {
                id: cell
                required property int index
                required property var modelData
                width: 216
                height: 312
                Art { x: 28; y: 20; width: 160; height: 160; name: "UI/gift_item_plate_00" + cell.modelData[3] }
                Art { x: 50; y: 38; width: 116; height: 116; name: "2DStoreMerchandiseIcons/" + cell.modelData[0] }
                Label { anchors.horizontalCenter: parent.horizontalCenter; y: 184; text: cell.modelData[1]; font.pixelSize: 24; font.weight: Font.Black }
                SoftButton {
                    x: 20
                    y: 228
                    width: 176
                    height: 56
                    size: 26
                    text: cell.modelData[2] || "贈りました"
                    icon: cell.modelData[2] ? "UI/currency_paid_love" : ""
                    kind: cell.modelData[2] ? "main" : "quiet"
                }
                Art { visible: cell.index === 0; x: -14; y: -26; width: 86; height: 86; name: "UI/ui_new" }
            }
        }
    }
    Card {
        x: 24
        y: 1092
        width: 702
        height: 116
        radius: 40
        color: Theme.tint
        flat: true
        Art { x: 16; y: 8; width: 104; height: 104; name: Theme.ibe ? "2DPetImages/pet_01_01" : "2DPetImages/pet_00_01" }
        Label { x: 136; y: 18; text: "ペットのごはんも、わすれずにね。"; font.pixelSize: 27; font.weight: Font.Black }
        Label { x: 136; y: 60; text: "あと2回ぶん"; font.pixelSize: 23; color: Theme.inkSoft }
        Sign { x: 646; y: 40; width: 36; sign: "forward" }
    }
}
