import QtQuick
import QtQuick.Templates as T
import Velmina

// How much, by hand. `moved` comes with each step under the finger and `released` when it lets go; a value set from
// outside raises neither.
T.Slider {
    id: slider

    signal released

    implicitWidth: 420
    implicitHeight: 64
    leftPadding: 26
    rightPadding: 26
    opacity: enabled ? 1 : .45

    MouseArea { // a finger that goes up or down means the page
        id: finger
        property point start
        function follow()
        {
            const at = slider.valueAt(Math.max(0, Math.min(1, (mouseX - slider.leftPadding) / slider.availableWidth)));
            const value = slider.stepSize ? slider.from + Math.round((at - slider.from) / slider.stepSize) * slider.stepSize : at;
            if (value === slider.value) return;
            slider.value = value;
            slider.moved();
        }
        anchors.fill: parent
        anchors.topMargin: (slider.height - Theme.spaceTap) / 2
        anchors.bottomMargin: anchors.topMargin
        onPressed: {
            start = Qt.point(mouseX, mouseY);
            preventStealing = false;
        }
        onPositionChanged: {
            if (Math.abs(mouseX - start.x) > Math.max(12, Math.abs(mouseY - start.y))) preventStealing = true;
            if (preventStealing) follow();
        }
        onReleased: {
            follow();
            slider.released();
        }
    }

    background: Rectangle {
        y: (slider.height - height) / 2
        width: slider.width
        height: 20
        radius: 10
        color: Qt.alpha(Theme.ink, .14)

        Rectangle {
            width: slider.leftPadding + slider.visualPosition * slider.availableWidth
            height: parent.height
            radius: 10
            color: Theme.accent
        }
    }
    handle: Rectangle {
        x: slider.visualPosition * slider.availableWidth
        y: (slider.height - height) / 2
        width: 52
        height: 52
        radius: 26
        color: "white"
        border.width: 6
        border.color: Theme.accent
        scale: finger.pressed ? 1.14 : 1
        Behavior on scale { NumberAnimation { duration: Theme.motionTap } }
    }
}
