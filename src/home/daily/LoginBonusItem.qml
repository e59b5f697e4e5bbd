import QtQuick
import Velmina

// One day of the card: its present, and the stamp once she was there.
Item {
    id: item

    property var row: ({}) // day, icon, count, status (0 before today, 1 today, 2 to come), received, completed
    property bool stamped: false // today's
    property bool stands: false  // without coming down first
    readonly property bool today: row.status === 1

    width: 118
    height: 146
    onStampedChanged: if (stamped && today && !stands) press.restart()
    onStandsChanged: press.complete()

    Rectangle {
        anchors.fill: parent
        radius: 30
        color: item.today ? Theme.tint : Theme.paper
        border.width: item.today ? 6 : 3
        border.color: item.today ? Theme.accent : Theme.line
    }
    Label {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 10
        text: item.row.day
        font.pixelSize: 20
        font.weight: Font.Black
        color: item.today ? Theme.inkAccent : Theme.inkSoft
    }
    Art {
        objectName: "itemImage"
        x: 24
        y: 38
        width: 70
        height: 70
        opacity: item.row.status === 0 ? .45 : 1
        name: item.row.icon
    }
    Row {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 108
        z: 1
        visible: item.row.icon
        opacity: item.row.status === 0 ? .5 : 1
        Label { text: "×"; font.pixelSize: 23; font.weight: Font.Black }
        Label { objectName: "itemCount"; text: item.row.count; font.pixelSize: 23; font.weight: Font.Black }
    }
    Art {
        id: stamp
        objectName: "receive"
        visible: item.today ? item.stamped : item.row.status === 0 && item.row.received
        x: item.today ? 15 : 16 // between the day and the number
        y: item.today ? 28 : 36
        width: item.today ? 88 : 86
        height: width
        rotation: -12
        name: "UI/login_stamp" + (item.row.completed ? "_last" : "")
        ParallelAnimation {
            id: press
            NumberAnimation { target: stamp; property: "scale"; from: 2.6; to: 1; duration: 300; easing.type: Easing.InCubic }
            NumberAnimation { target: stamp; property: "opacity"; from: 0; to: 1; duration: 180 }
        }
    }
}
