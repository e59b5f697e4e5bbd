import QtQuick
import Velmina

PetCameraDebugManager {
    id: manager

    RoomPlayer { anchors.fill: parent; closed: false }
    DebugPage {
        title: "お部屋のテスト"
        paper: false
        onLeaves: manager.Leave()

        Flow {
            objectName: "petCameraPanel"
            visible: manager.petCameraPanel
            width: parent.width
            spacing: 12
            DebugChip { objectName: "debugButton"; text: "デバッグ"; onClicked: manager.ShowDebugPanel() }
            DebugChip { visible: manager.oruSceneBTN; objectName: "oruSceneBTN"; text: "オルの部屋"; onClicked: manager.ShowOruScenes() }
            DebugChip { visible: manager.pellorSceneBTN; objectName: "pellorSceneBTN"; text: "イベの部屋"; onClicked: manager.ShowPellorScenes() }
            DebugChip { objectName: "catSceneBtn"; text: "ねこだけ"; onClicked: manager.ShowCatScenes() }
        }
        Flow {
            objectName: "debugPanel"
            visible: manager.debugPanel
            width: parent.width
            spacing: 12
            DebugChip { objectName: "newOruBtn"; text: "オルと部屋"; onClicked: manager.ShowAmorelScene(1) }
            DebugChip { objectName: "newIbeBtn"; text: "イベと部屋"; onClicked: manager.ShowAmorelScene(2) }
            DebugChip { visible: manager.closeDebugBTN; objectName: "closeDebugBTN"; text: "閉じる"; onClicked: manager.CloseDebugPanel() }
        }
        TimelineController {
            id: timeline
            y: 160
            width: parent.width
            height: 300
            Flow {
                width: parent.width
                spacing: 10
                DebugChip { text: timeline.buttonPanel ? "はじめから" : "時間を選ぶ"; onClicked: timeline.buttonPanel ? timeline.Play() : timeline.ShowPanel() }
                Repeater {
                    model: timeline.buttonPanel ? timeline.seconds : []
                    DebugChip {
                        required property int index
                        required property real modelData
                        objectName: "time_" + index
                        text: modelData + "秒"
                        onClicked: timeline.PlayByTime(modelData)
                    }
                }
            }
        }
        CameraSpeedEventSender { y: parent.height - 140; onVariableChange: value => manager.ChangeSpeed(value) }
        Label { y: parent.height - 50; text: Array.from(manager.scenes).join("  "); font.pixelSize: Theme.typeSmall }
    }
}
