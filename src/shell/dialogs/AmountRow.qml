import QtQuick
import Velmina

// What she has now and what is left after.
Rectangle {
    id: row

    property var amount: ({}) // icon, label, before, after, change; empty: nothing to show

    visible: amount.label !== undefined
    height: 112
    radius: Theme.radiusCard
    color: Theme.paper

    Art {
        id: icon
        visible: name
        x: 26
        anchors.verticalCenter: parent.verticalCenter
        width: 56
        height: 56
        name: row.amount.icon ?? ""
    }
    Label {
        x: icon.visible ? 98 : 32
        anchors.verticalCenter: parent.verticalCenter
        text: row.amount.label ?? ""
        font.pixelSize: 27
        color: Theme.inkSoft
    }
    Row {
        anchors.right: parent.right
        anchors.rightMargin: 34
        anchors.verticalCenter: parent.verticalCenter
        spacing: 16

        Label {
            objectName: "amountBefore"
            text: row.amount.before ?? ""
            font.pixelSize: 38
            font.weight: Font.Black
        }
        Sign {
            anchors.verticalCenter: parent.verticalCenter
            sign: "forward"
            width: 30
        }
        Label {
            objectName: "amountAfter"
            text: row.amount.after ?? ""
            font.pixelSize: 38
            font.weight: Font.Black
            color: row.amount.change < 0 ? Theme.danger : row.amount.change > 0 ? Theme.mint : Theme.ink
        }
    }
}
