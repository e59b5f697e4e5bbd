import QtQuick
import Velmina

// How fast a finger turns the camera, with the number beside it.
Row {
    id: sender

    property real myCamSpeed: camSpeedSlider.value
    signal variableChange(real value)

    function setMyCamSpeed(value) {
        if (value === camSpeedSlider.value) return;
        camSpeedSlider.value = value;
        variableChange(camSpeedSlider.value);
    }

    spacing: 24
    onVariableChange: value => camSpeedText.text = value

    Slider { id: camSpeedSlider; objectName: "camSpeedSlider"; value: 1; onReleased: sender.variableChange(value) }
    Label { id: camSpeedText; anchors.verticalCenter: parent.verticalCenter; text: "1" }
}
