import QtQuick
import Velmina

// How many messages she can still send, and when the next one comes back.
Card {
    id: view

    property var stamina

    width: 686
    height: 82
    radius: 41

    Art {
        x: 18
        y: 13
        width: 56
        height: 56
        name: "2DStoreMerchandiseIcons/item_003"
    }
    Label {
        x: 86
        y: 10
        text: "送れる数"
        font.pixelSize: Theme.typeTiny
        color: Theme.inkSoft
    }
    Label {
        objectName: "chatCount"
        x: 86
        y: 34
        text: view.stamina.unlimited ? "∞" : view.stamina.count
        font.pixelSize: 27
        font.weight: Font.Black
    }
    ProgressBar {
        x: 212
        anchors.verticalCenter: parent.verticalCenter
        width: next.visible ? 310 : 440
        height: 22
        value: view.stamina.unlimited ? 1 : view.stamina.fill
        fill: view.stamina.full || view.stamina.unlimited ? Theme.gold : Theme.accent
        Behavior on width { NumberAnimation { duration: Theme.motionSlide; easing.type: Easing.OutCubic } }
    }
    Row {
        id: next
        visible: !view.stamina.unlimited && view.stamina.next
        x: 546
        anchors.verticalCenter: parent.verticalCenter
        spacing: 8
        Sign {
            anchors.verticalCenter: parent.verticalCenter
            sign: "timer"
            width: 30
            opacity: .7
        }
        Label {
            anchors.verticalCenter: parent.verticalCenter
            text: view.stamina.next
            font.pixelSize: Theme.typeSmall
            font.weight: Font.Bold
            color: Theme.inkSoft
        }
    }
}
