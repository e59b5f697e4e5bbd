import QtQuick
import Velmina

// One picture of him to choose. A locked one answers too.
Pressable {
    id: cell

    property var material
    property bool selected

    objectName: "material_" + material.id
    width: 190
    height: 190
    Rectangle { visible: cell.selected; anchors.fill: parent; anchors.margins: -8; radius: 44; color: Theme.accent }
    Pic {
        objectName: "thumbnailImage"
        anchors.fill: parent
        radius: 36
        opacity: cell.material.unlocked ? 1 : .35
        name: cell.material.thumbnail
    }
    Art {
        objectName: "lockObj"
        visible: !cell.material.unlocked
        anchors.centerIn: parent
        width: 72
        height: 72
        name: "UI/ui_lock"
    }
    Art { objectName: "SelectObj"; visible: cell.selected; x: 136; y: -16; width: 66; height: 66; name: "UI/ui_check" }
}
