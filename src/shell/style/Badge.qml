import QtQuick
import Velmina

// How much is new, on the corner of something. Gone at 0. A text of its own may replace the number.
Rectangle {
    id: badge

    property int count: 0
    property int cap: 99
    property string text: count > cap ? cap + "+" : count
    property color rim: Theme.dark ? Theme.card : "white"

    visible: count > 0
    width: Math.max(height, number.implicitWidth + 20)
    height: 40
    radius: height / 2
    color: Theme.badge
    border.width: 4
    border.color: rim

    Label {
        id: number
        anchors.centerIn: parent
        text: badge.text
        color: "white"
        font.pixelSize: 21
        font.weight: Font.Black
    }
}
