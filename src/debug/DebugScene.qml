import QtQuick
import Velmina

DebugScene {
    id: scene

    Rectangle { anchors.fill: parent; color: Theme.paperDeep }
    Label { anchors.centerIn: parent; text: scene.title; font.pixelSize: Theme.typeTitle; color: Theme.inkSoft }
}
