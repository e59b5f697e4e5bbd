import QtQuick
import QtQuick.Window
import Velmina

GameCanvas {
    id: canvas

    stage: stageLayer
    screens: screenLayer
    dialogs: dialogLayer
    toasts: toastLayer
    ripples: rippleLayer

    onCoveredChanged: {
        fading.stop();
        if (covered) {
            veil.active = false; // a new picture
            veil.active = true;
            veil.opacity = 1;
        } else {
            fading.start();
        }
    }

    CanvasLayer {
        id: stageLayer
        anchors.fill: parent

        CanvasLayer { id: screenLayer }
        Loader {
            id: veil
            z: 79 // footers count from 80
            active: false
            sourceComponent: ShaderEffectSource {
                sourceItem: screenLayer
                live: false
                textureSize: Qt.size(width * canvas.scale * Screen.devicePixelRatio, height * canvas.scale * Screen.devicePixelRatio)
            }
            NumberAnimation { id: fading; target: veil; property: "opacity"; to: 0; duration: 180; easing.type: Easing.InOutQuad; onFinished: veil.active = false }
        }
    }
    CanvasLayer { id: dialogLayer; anchors.fill: parent; visible: false }
    CanvasLayer { id: toastLayer; anchors.fill: parent }
    InputShield { objectName: "inputLock"; anchors.fill: parent; visible: canvas.locks.locked; keys: false }
    CanvasLayer { id: rippleLayer; anchors.fill: parent }
}
