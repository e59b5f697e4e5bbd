import QtQuick
import Velmina

// His pet runs along the slider, as fast as the letters will.
ChangeSpeedDialog {
    id: dialog

    dialogUiView: view

    DialogStage {
        id: view
        low: true

        DialogPanel {
            objectName: "dialogPanel"
            title: Texts.get("11-5-1MessageSpeed-text")
            buttons: [
                DialogButton { objectName: "chancelButton"; kind: "quiet"; text: Texts.get("Common-CANCEL-text"); se: Se.Cancel; onClicked: dialog.PressCancel() },
                DialogButton { objectName: "okButton"; text: Texts.get("Common-OK-text"); se: Se.Ok; onClicked: dialog.PressOk() }
            ]

            Item {
                width: parent.width
                height: 196

                Flipbook {
                    id: pet
                    x: slider.leftPadding + slider.visualPosition * slider.availableWidth - width / 2
                    width: 150
                    height: 112
                    mirror: true
                    names: Array.from([1, 2, 4, 5], i => "LoadingTips/tips_" + Theme.boy + "_01_0" + i)
                    Behavior on x { NumberAnimation { duration: Theme.motionSlide; easing.type: Easing.OutCubic } }
                    Timer {
                        running: view.visible
                        repeat: true
                        interval: 300 - dialog.msgSpeed * 44
                        onTriggered: pet.current = (pet.current + 1) % 4
                    }
                }
                Slider {
                    id: slider
                    objectName: "msgSpeed"
                    y: 100
                    width: parent.width
                    from: 0
                    to: 5
                    stepSize: 1
                    snapMode: Slider.SnapAlways
                    value: dialog.msgSpeed
                    onMoved: dialog.msgSpeed = value
                }
                Label { y: 162; text: Texts.get("11-5-1MessageSpeedSlow-text"); font.pixelSize: 25; font.weight: Font.Bold; color: Theme.inkSoft }
                Label { y: 162; anchors.right: parent.right; text: Texts.get("11-5-1MessageSpeedFast-text"); font.pixelSize: 25; font.weight: Font.Bold; color: Theme.inkSoft }
            }
        }
    }
}
