import QtQuick
import Velmina

Example {
    id: screen

    property int part: 0

    DebugPage {
        title: "サンプル"
        onLeaves: screen.Leave()

        Segments { id: parts; names: ["チャット", "部品", "シャッター"]; current: screen.part; onChosen: index => screen.part = index }
        LoopScrollList {
            objectName: "exampleList"
            visible: screen.part === 0
            y: 110
            width: parent.width
            height: parent.height - y
            model: screen.list
            delegate: ChatItem { }
        }
        Column {
            visible: screen.part === 1
            y: 120
            width: parent.width
            spacing: 30

            MultiOutline {
                graphic: Label { text: "ふちどり"; font.pixelSize: 60; font.weight: Font.Black; color: Theme.accent }
                _color: Theme.gold
                _offset: 5
                _amount: 12
            }
            Row {
                spacing: 24
                Switch { id: toggle; objectName: "sampleSwitch" }
                ToggleObject { toggle: toggle; onObject: sun; offObject: moon }
                ToggleChangeImage { toggle: box }
                Item {
                    width: 140
                    height: 60
                    Label { id: sun; text: "オン" }
                    Label { id: moon; text: "オフ" }
                }
                CheckBox { id: box }
            }
            Item {
                width: parent.width
                height: 70
                Rectangle { id: reference; width: 300; height: 60; radius: 20; color: Theme.tint }
                Rectangle { id: copy; x: 320; width: 20; height: 20; radius: 20; color: Theme.accent }
                SizeExpander { isEnabled: true; referenceRectTransform: reference; targetRectTransforms: [{ target: copy, copyWidth: true, copyHeight: true }] }
            }
            RenderParticlesEffect {
                width: 686
                height: 200
                imageResolution: "343x100"
                sourceItem: Item {
                    parent: screen
                    width: 343
                    height: 100
                    Repeater {
                        model: 14
                        Rectangle {
                            id: flake
                            required property int index
                            x: index * 25
                            width: 12
                            height: 12
                            radius: 6
                            color: Theme.accent
                            NumberAnimation on y { loops: Animation.Infinite; from: -12; to: 100; duration: 1400 + flake.index * 130 }
                        }
                    }
                }
            }
            Row {
                spacing: 20
                RuntimeTextureGenerator { }
                Label { text: "シェーダー用のノイズ" }
            }
            Label { text: "しずかな夜"; LoadTextAtRuntime { key: "Common-CLOSE-text" } }
            DebugChip { objectName: "arTestButton"; text: "ARカメラのボタン"; onClicked: screen.OpenARTest() }
        }
        Loader {
            active: screen.part === 2
            anchors.centerIn: parent
            sourceComponent: ShutterTest {
                clip: true
                anchors.centerIn: parent
                Rectangle { anchors.fill: parent; color: "black"; radius: 30 }
            }
        }
    }
    TestTimeScript { }
}
