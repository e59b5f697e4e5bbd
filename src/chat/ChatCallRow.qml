import QtQuick
import Velmina

// He called. A tap lets it ring again, once.
ChatRow {
    id: row

    required property bool opened
    required property string title
    readonly property var list: ListView.view

    bodyWidth: 340
    bodyHeight: 104

    Pressable {
        objectName: "callImage"
        anchors.fill: parent
        se: Se.None
        enabled: !row.opened
        onClicked: row.list.model.callTapped(row.key)

        Rectangle { anchors.fill: parent; radius: 36; color: Theme.his }
        Rectangle {
            x: 18
            anchors.verticalCenter: parent.verticalCenter
            width: 68
            height: 68
            radius: 34
            color: row.opened ? Theme.tint : Theme.accentFill
            Sign { anchors.centerIn: parent; width: 34; sign: "video"; white: Theme.dark || !row.opened }
        }
        Label {
            x: 104
            anchors.verticalCenter: parent.verticalCenter
            text: row.title
            font.weight: Font.Bold
            color: row.opened ? Theme.inkSoft : Theme.hisInk
        }
    }
}
