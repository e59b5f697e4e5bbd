import QtQuick
import Velmina

// The phone's status line at the head of a screen.
PhoneStatusPanel {
    id: panel

    property color tone: Theme.ink

    width: 750
    height: 58

    Label {
        x: 44
        y: 14
        text: panel.clockText
        font.pixelSize: 28
        font.weight: Font.Black
        color: panel.tone
    }
    Rectangle {
        x: parent.width - 84
        y: 24
        width: 44
        height: 22
        radius: 8
        color: "transparent"
        border.width: 3
        border.color: panel.tone

        Rectangle {
            x: 5
            y: 5
            width: 34 * panel.batteryGauge
            height: 12
            radius: Math.min(4, width / 2)
            color: panel.batteryCharging ? Theme.mint : panel.tone
        }
        Rectangle {
            x: 46
            y: 7
            width: 4
            height: 8
            radius: 2
            color: panel.tone
        }
    }
}
