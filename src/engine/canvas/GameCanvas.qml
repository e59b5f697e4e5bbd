import QtQuick
import Velmina

GameCanvas {
    id: canvas

    stage: stageLayer
    dialogs: dialogLayer
    toasts: toastLayer
    ripples: rippleLayer

    CanvasLayer { id: stageLayer; anchors.fill: parent }
    CanvasLayer { id: dialogLayer; anchors.fill: parent; visible: false }
    CanvasLayer { id: toastLayer; anchors.fill: parent }
    InputShield { objectName: "inputLock"; anchors.fill: parent; visible: canvas.locks.locked; keys: false }
    CanvasLayer { id: rippleLayer; anchors.fill: parent }
}
