import QtQuick
import Velmina

// One print of the album: its number while it is chosen, and a little house on the one that hangs at home. Many of them
// move at once, so it is as light as can be: the white rim lies on the picture and rounds its corners.
Pressable {
    id: picture

    property alias source: image.source
    property int number: 0 // in the selection, from 1
    property bool home: false
    property bool quick: false // several are tapped one after the other
    signal damaged

    width: 162
    height: 276
    clickTime: quick ? 0 : 180
    locksInput: !quick
    SoftShadow { radius: 10; drop: 6 }
    Rectangle {
        anchors.fill: parent
        radius: 10
        color: Theme.photoPaper
    }
    Rectangle {
        anchors.fill: image
        visible: image.status !== Image.Ready
        color: Theme.tint
    }
    Image {
        id: image
        anchors.fill: parent
        anchors.margins: 8
        asynchronous: true
        fillMode: Image.PreserveAspectCrop
        mipmap: true
        onStatusChanged: if (status === Image.Error) picture.damaged()
    }
    Rectangle {
        anchors.fill: parent
        radius: 14
        color: "transparent"
        border.width: 8
        border.color: Theme.photoPaper
    }
    Loader {
        anchors.fill: parent
        active: picture.number
        sourceComponent: Item {
            Rectangle {
                anchors.fill: parent
                radius: 6
                color: "#50000000"
                border.width: 7
                border.color: Theme.accent
            }
            Rectangle {
                anchors.horizontalCenter: parent.horizontalCenter
                y: parent.height - 82
                width: 66
                height: 66
                radius: 33
                color: Theme.accentFill
                border.width: 5
                border.color: "white"
                Label {
                    objectName: "selectNumber"
                    anchors.centerIn: parent
                    text: picture.number
                    font.pixelSize: 34
                    font.weight: Font.Black
                    color: Theme.accentInk
                }
            }
        }
    }
    Loader {
        x: parent.width - 44
        y: -16
        active: picture.home
        sourceComponent: Rectangle {
            objectName: "homeMark"
            width: 60
            height: 60
            radius: 30
            color: Theme.card
            Art {
                anchors.centerIn: parent
                width: 48
                height: 48
                name: "UI/footer_home_" + Theme.boy + (Theme.dark ? "_y" : "") + "_2"
            }
        }
    }
}
