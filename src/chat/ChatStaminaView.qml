import QtQuick
import Velmina

// How many messages she can still send, and when the next one comes back. Without a limit its mark alone.
Card {
    id: view

    property var stamina
    property string title
    property bool recovers: false // for love
    signal recoverTapped
    readonly property bool free: stamina.unlimited

    width: free ? 132 : 710
    height: free ? 64 : 82
    radius: height / 2
    flat: free
    color: free ? Theme.tint : Theme.card

    Art {
        x: view.free ? 12 : 20
        anchors.verticalCenter: parent.verticalCenter
        width: view.free ? 48 : 56
        height: width
        name: "2DStoreMerchandiseIcons/item_003"
    }
    Label {
        objectName: "unlimitedMark"
        visible: view.free
        x: 72
        anchors.verticalCenter: parent.verticalCenter
        text: "∞"
        font.pixelSize: Theme.typeHeading
        font.weight: Font.Black
    }
    Item {
        objectName: "staminaBar"
        visible: !view.free
        anchors.fill: parent

        Label {
            x: 90
            y: 10
            text: view.title
            font.pixelSize: Theme.typeTiny
            color: Theme.inkSoft
        }
        Label {
            objectName: "chatCount"
            x: 90
            y: 34
            text: view.stamina.count
            font.pixelSize: 27
            font.weight: Font.Black
        }
        ProgressBar {
            x: 220
            anchors.verticalCenter: parent.verticalCenter
            width: (next.visible ? 316 : 456) - (view.recovers ? 66 : 0)
            height: 22
            value: view.stamina.fill
            fill: view.stamina.full ? Theme.gold : Theme.accent
            Behavior on width { NumberAnimation { duration: Theme.motionSlide; easing.type: Easing.OutCubic } }
        }
        Row {
            id: next
            visible: view.stamina.next
            x: view.recovers ? 500 : 564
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
        SignButton {
            objectName: "buttonRecovery"
            visible: view.recovers
            x: parent.width - 72
            y: 11
            width: 60
            sign: "plus"
            enabled: !view.stamina.full
            onClicked: view.recoverTapped()
        }
    }
}
