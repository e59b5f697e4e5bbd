import QtQuick
import Velmina

TakeMyPhotoCrop {
    id: trial

    selection: frame
    orientedImage: shown
    selectionGraphics: edge
    orientedImageSize: Qt.size(area.width, area.height)
    originalImageSize: Qt.size(shown.width, shown.height)
    picture: "2DBoyfriendIcons/02"
    sample: "2DBoyfriendIcons/01"

    Rectangle { anchors.fill: parent; color: "#334" }
    Item {
        id: area
        x: 75
        y: 260
        width: 600
        height: 600
        clip: true
        Image {
            id: shown
            anchors.centerIn: parent
            width: 460
            height: 460
            source: "image://art/" + trial.picture
            rotation: 12
            scale: 1.1
            PinchArea { anchors.fill: parent; pinch.target: shown; pinch.minimumRotation: -180; pinch.maximumRotation: 180; pinch.maximumScale: 4 }
        }
        Item {
            id: frame
            objectName: "frame"
            x: 150
            y: 60
            width: 300
            height: 300
            Rectangle { id: edge; anchors.fill: parent; color: "transparent"; border.width: 4; border.color: "white" }
            MouseArea { anchors.fill: parent; drag.target: frame; onClicked: trial.MyCrop() }
        }
    }
    Rectangle { x: 75; y: 920; width: 290; height: 290; color: "#667"; Image { objectName: "crop"; anchors.fill: parent; source: trial.crop } }
    Rectangle { x: 385; y: 920; width: 290; height: 290; color: "#667"; Image { objectName: "FaceMappingPanel"; anchors.fill: parent; source: trial.face } }
    Rectangle { // 50 by 30 points at 10, 70 on a phone
        objectName: "clickButton"
        x: 20
        y: 140
        width: 100
        height: 60
        color: tap.pressed ? "#888" : "#bbb"
        Text { anchors.centerIn: parent; text: "Click"; font.pixelSize: 26 }
        MouseArea { id: tap; anchors.fill: parent; onClicked: trial.CutOutFace() }
    }
}
