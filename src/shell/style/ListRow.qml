import QtQuick
import Velmina

// One line of a list: a picture or sign, two texts, and something on the right.
Pressable {
    id: row

    property string art  // "<group>/<name>"
    property string sign // or a small sign on a tinted ground
    property string title
    property string text
    property string value
    property bool arrow: true
    property bool fresh: false
    property alias flat: face.flat
    default property alias items: right.data

    width: 750 - 2 * Theme.spaceEdge
    height: text ? Theme.spaceRow : 104

    Card {
        id: face
        anchors.fill: parent
        radius: Math.min(40, height / 2)

        Art {
            visible: row.art
            x: 20
            anchors.verticalCenter: parent.verticalCenter
            width: row.height - 40
            height: width
            name: row.art
        }
        Rectangle {
            visible: row.sign
            x: 24
            anchors.verticalCenter: parent.verticalCenter
            width: 64
            height: 64
            radius: 24
            color: Theme.tint
            Sign {
                anchors.centerIn: parent
                sign: row.sign
                width: 36
            }
        }
        Column {
            x: row.art ? row.height : row.sign ? 108 : Theme.spaceInner
            width: right.x - x - 16
            anchors.verticalCenter: parent.verticalCenter
            spacing: 2

            Label {
                width: parent.width
                text: row.title
                elide: Text.ElideRight
                font.weight: Font.Black
            }
            Label {
                visible: text
                width: parent.width
                text: row.text
                elide: Text.ElideRight
                font.pixelSize: 23
                color: Theme.inkSoft
            }
        }
        Row {
            id: right
            anchors.right: parent.right
            anchors.rightMargin: row.arrow ? 68 : Theme.spaceInner
            anchors.verticalCenter: parent.verticalCenter
            spacing: 14
            Label {
                visible: text
                anchors.verticalCenter: parent.verticalCenter
                text: row.value
                font.pixelSize: Theme.typeSmall
                color: Theme.inkSoft
            }
        }
        Sign {
            visible: row.arrow
            anchors.right: parent.right
            anchors.rightMargin: 26
            anchors.verticalCenter: parent.verticalCenter
            sign: "forward"
            width: 34
        }
        Art {
            visible: row.fresh
            x: -14
            y: -24
            width: 80
            height: 80
            name: "UI/ui_new"
        }
    }
}
