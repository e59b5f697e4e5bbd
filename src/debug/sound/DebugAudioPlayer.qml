import QtQuick
import Velmina

DebugAudioPlayer {
    id: screen

    DebugPage {
        title: "サウンド"
        onLeaves: screen.Leave()

        Flow {
            width: parent.width
            spacing: 16
            DebugChip { objectName: "soundTestButton"; text: "すべての音"; on: true; se: Se.None; onClicked: screen.OpenSoundTest() }
            Repeater { // each plays at the tap
                model: [["決定", Se.Ok], ["選択", Se.Select], ["キャンセル", Se.Cancel], ["ポップアップ", Se.Popup]]
                DebugChip {
                    required property var modelData
                    text: modelData[0]
                    se: modelData[1]
                }
            }
        }
    }
}
