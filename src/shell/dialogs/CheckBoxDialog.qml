import QtQuick
import Velmina

CheckBoxDialog {
    id: dialog

    dialogUiView: view

    DialogStage {
        id: view

        DialogPanel {
            objectName: "dialogPanel"
            buttons: [
                DialogButton {
                    objectName: "cancelButton"
                    text: Texts.get("Common-CANCEL-text")
                    kind: "quiet"
                    se: Se.Cancel
                    onClicked: dialog.PressCancel()
                },
                DialogButton {
                    objectName: "okButton"
                    text: Texts.get("Common-OK-text")
                    se: Se.Ok
                    onClicked: dialog.PressOk()
                }
            ]

            ListView {
                width: parent.width
                height: Math.min(contentHeight, (view?.room ?? 0) - 300)
                interactive: contentHeight > height
                clip: interactive
                spacing: 14
                model: dialog.texts
                delegate: Pressable {
                    id: entry
                    required property int index
                    required property string modelData
                    readonly property bool on: dialog.ticks[index] ?? false
                    objectName: "entry" + index
                    width: ListView.view.width
                    height: Math.max(92, words.implicitHeight + 36)
                    clickTime: 0
                    locksInput: false
                    onTapped: dialog.Tick(index)

                    Rectangle {
                        anchors.fill: parent
                        radius: 32
                        color: entry.on ? Theme.tint : Theme.paper
                        border.width: 4
                        border.color: entry.on ? Theme.accent : Theme.line
                        Behavior on color { ColorAnimation { duration: Theme.motionTap } }
                        Behavior on border.color { ColorAnimation { duration: Theme.motionTap } }

                        Rectangle {
                            x: 24
                            anchors.verticalCenter: parent.verticalCenter
                            width: 46
                            height: 46
                            radius: 16
                            color: entry.on ? Theme.accent : Theme.card
                            border.width: entry.on ? 0 : 4
                            border.color: Theme.dark ? Theme.inkSoft : Theme.line
                            Sign {
                                anchors.centerIn: parent
                                sign: "check"
                                white: true
                                width: 30
                                scale: entry.on ? 1 : 0
                                Behavior on scale { NumberAnimation { duration: Theme.motionDialogOut; easing.type: Easing.OutBack } }
                            }
                        }
                        RichLabel {
                            id: words
                            x: 92
                            width: parent.width - x - 24
                            anchors.verticalCenter: parent.verticalCenter
                            words: entry.modelData
                            font.weight: entry.on ? Font.Bold : Font.Medium
                        }
                    }
                }
            }
        }
    }
}
