import QtQuick
import Velmina

// What she has now and what is left after, a line for each: less in red, more in blue. What she lacks is said.
Rectangle {
    id: balances

    property var rows: [] // icon, label, before, after, change (-1, 0, 1; without it the numbers tell); missing: in place of after
    readonly property real step: rows.length > 1 ? 72 : 96

    visible: rows.length
    width: parent?.width ?? 0
    height: rows.length * step + 16
    radius: Theme.radiusCard
    color: Theme.paper

    Repeater {
        model: balances.rows

        Item {
            id: row
            required property int index
            required property var modelData
            readonly property int change: modelData.change ?? Math.sign(modelData.after - modelData.before)
            y: 8 + index * balances.step
            width: balances.width
            height: balances.step

            Rectangle {
                visible: row.index
                x: 26
                width: parent.width - 52
                height: 3
                color: Theme.line
            }
            Art {
                id: icon
                visible: name
                x: 26
                anchors.verticalCenter: parent.verticalCenter
                width: 54
                height: 54
                name: row.modelData.icon ?? ""
            }
            Label {
                x: icon.visible ? 96 : 32
                width: numbers.x - x - 12
                anchors.verticalCenter: parent.verticalCenter
                text: row.modelData.label ?? ""
                elide: Text.ElideRight
                font.pixelSize: 26
                font.weight: Font.Bold
                color: Theme.inkSoft
            }
            Row {
                id: numbers
                anchors.right: parent.right
                anchors.rightMargin: 32
                anchors.verticalCenter: parent.verticalCenter
                spacing: 14

                Label {
                    objectName: "amountBefore"
                    text: row.modelData.before
                    font.pixelSize: 36
                    font.weight: Font.Black
                }
                Sign {
                    visible: !row.modelData.missing
                    anchors.verticalCenter: parent.verticalCenter
                    sign: "forward"
                    width: 28
                }
                Label {
                    objectName: "amountAfter"
                    anchors.verticalCenter: parent.verticalCenter
                    text: row.modelData.missing ?? row.modelData.after
                    font.pixelSize: row.modelData.missing ? 27 : 36
                    font.weight: Font.Black
                    color: row.change < 0 ? Theme.inkDanger : row.change > 0 ? Theme.inkSky : Theme.ink
                }
            }
        }
    }
}
