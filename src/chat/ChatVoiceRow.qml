import QtQuick
import Velmina

// His voice. It can be heard once, then it is locked.
ChatRow {
    id: row

    required property bool opened
    required property string title // once it was heard
    readonly property var list: ListView.view
    readonly property bool playing: !!list && list.model.playing === key
    readonly property bool played: opened && !playing

    bodyWidth: 452
    bodyHeight: 124

    Rectangle { visible: row.first; x: -8; y: 24; width: 40; height: 34; radius: 12; rotation: -38; color: Theme.his }
    Rectangle { anchors.fill: parent; radius: 40; color: Theme.his }
    SignButton {
        objectName: "soundImage"
        x: 20
        y: 20
        width: 80
        se: Se.None
        kind: row.played ? "tint" : "main"
        sign: row.playing ? "sound" : row.played ? "check" : "play"
        enabled: !row.opened
        opacity: 1
        onClicked: row.list.model.voiceTapped(row.key)
    }
    Row {
        x: 124
        anchors.verticalCenter: parent.verticalCenter
        anchors.verticalCenterOffset: row.played ? -12 : 0
        spacing: 6
        Repeater {
            model: [14, 26, 44, 30, 52, 36, 20, 40, 56, 34, 22, 46, 30, 16, 28, 20, 36, 24, 44, 30, 18, 12]
            Rectangle {
                id: bar
                required property int modelData
                required property int index
                anchors.verticalCenter: parent?.verticalCenter
                width: 7
                height: row.played ? modelData * .5 : modelData
                radius: 4
                color: row.played ? Theme.line : Theme.accent
                SequentialAnimation on scale {
                    running: row.playing
                    loops: Animation.Infinite
                    onStopped: bar.scale = 1
                    NumberAnimation { to: .4; duration: 180 + bar.index * 37 % 140 }
                    NumberAnimation { to: 1.25; duration: 180 + bar.index * 53 % 140 }
                }
            }
        }
    }
    Label { visible: row.played; x: 124; y: 78; text: row.title; font.pixelSize: 22; font.weight: Font.Bold; color: Theme.inkSoft }
}
