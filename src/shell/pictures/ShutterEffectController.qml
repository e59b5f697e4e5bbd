import QtQuick
import Velmina

// The print of a picture that she has just taken. In twenty frames it shrinks away into her album.
Photo {
    id: photo

    property string shot // its source; it is shown as soon as there is one
    property real here: 0
    signal gone

    objectName: "CapturedImage"
    x: (parent.width - width) / 2
    y: (parent.height - height) / 2 - 90
    width: parent.width * .58 + 40
    height: parent.height * .58 + 110
    rim: 20
    foot: 90
    enabled: false
    visible: here > 0
    source: shot
    scale: here
    rotation: -30 + 26 * here
    transformOrigin: Item.BottomLeft
    onShotChanged: if (shot) shrink.restart()

    NumberAnimation {
        id: shrink
        target: photo
        property: "here"
        from: 1
        to: 0
        duration: 333
        onFinished: photo.gone()
    }
    Art {
        anchors.horizontalCenter: parent.horizontalCenter
        y: parent.height + 22
        width: 48
        height: 48
        name: "UI/ui_icon_heart?ink=FF5F78"
    }
}
