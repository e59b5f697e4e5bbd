import QtQuick
import Velmina

ChatRow {
    id: row

    required property string picture

    bodyWidth: 210
    bodyHeight: 210

    Art {
        anchors.fill: parent
        name: row.picture ? "2DStamps/" + row.picture : ""
        asynchronous: true
    }
}
