import QtQuick
import Velmina

// The drawer with his pictures.
Card {
    id: drawer

    property CombineImageManager materials
    signal closed

    objectName: "combineMenu"
    height: 520
    radius: 52
    raised: true

    InputShield { anchors.fill: parent }
    Label {
        objectName: "combineTitleText"
        x: 40
        y: 32
        text: Texts.get("9-1-1CompositeImage-text")
        font.pixelSize: Theme.typeHeading
        font.weight: Font.Black
    }
    SignButton {
        objectName: "combineCloseButton"
        anchors.right: parent.right
        anchors.rightMargin: 28
        y: 20
        width: 76
        sign: "close"
        onClicked: drawer.closed()
    }
    onVisibleChanged: if (visible) list.positionViewAtIndex(drawer.materials.Chosen(), ListView.Center)
    ListView {
        id: list
        objectName: "arImageList"
        y: 104
        width: parent.width
        height: 230
        orientation: ListView.Horizontal
        leftMargin: 32
        rightMargin: 32
        clip: true // in a wide window it ends before the edge
        spacing: 22
        model: drawer.materials?.materials ?? null
        delegate: ARImageSetting {
            required property var row
            y: 18
            material: row
            selected: row.id === drawer.materials.selectImageId
            onClicked: drawer.materials.CreateImageFrameCallBack(row.id)
        }
    }
}
