import QtQuick
import Velmina

// One present, large, with hearts floating around it.
Item {
    id: band

    property string icon
    property string plate

    anchors.fill: parent
    implicitHeight: 290

    Repeater {
        model: [[40, 120, 34], [130, 40, 28], [500, 50, 30], [572, 170, 34], [84, 214, 28], [520, 232, 30]]

        Art {
            id: heart
            required property int index
            required property var modelData
            x: modelData[0]
            y: modelData[1]
            width: modelData[2]
            height: width
            opacity: .5
            rotation: index * 31
            name: "UI/ui_love_001"

            SequentialAnimation on y {
                running: band.visible
                loops: 3 // then it rests, and with it the screen
                NumberAnimation { to: heart.modelData[1] - 12; duration: 1100 + heart.index * 90; easing.type: Easing.InOutSine }
                NumberAnimation { to: heart.modelData[1]; duration: 1100 + heart.index * 90; easing.type: Easing.InOutSine }
            }
        }
    }
    ItemPlace {
        anchors.centerIn: parent
        width: 232
        icon: band.icon
        plate: band.plate
    }
}
