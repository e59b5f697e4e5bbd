import QtQuick
import Velmina

StoryFilterDialog {
    id: dialog

    readonly property var signs: ({ date: "heart", anniversary: "calendar", season: "weather", add_function: "star", yami: "moon" })

    dialogUiView: view

    DialogStage {
        id: view
        low: true
        dimmed: true

        DialogPanel {
            objectName: "dialogPanel"
            title: Texts.get("6-1-2Filter-text")
            buttons: [
                DialogButton {
                    objectName: "ButtonCancel"
                    text: Texts.get("Common-CANCEL-text")
                    kind: "quiet"
                    se: Se.Cancel
                    onClicked: dialog.Cancel()
                },
                DialogButton {
                    objectName: "ButtonOk"
                    text: Texts.get("Common-OK-text")
                    se: Se.Ok
                    onClicked: dialog.Ok()
                }
            ]

            Item {
                objectName: "toggleParentObject"
                width: parent.width
                height: Math.ceil(dialog.toggles.count / 2) * 120 - 20

                Repeater {
                    model: dialog.toggles
                    Pressable {
                        id: kind

                        required property int index
                        required property var row
                        readonly property bool on: row.on
                        readonly property bool alone: index === dialog.toggles.count - 1 && index % 2 === 0

                        objectName: "toggle_" + row.kind
                        x: alone ? 145 : index % 2 * 291
                        y: Math.floor(index / 2) * 120
                        width: 271
                        height: 100
                        clickTime: 0
                        locksInput: false
                        onTapped: dialog.Toggle(row.kind)

                        Rectangle {
                            anchors.fill: parent
                            radius: 50
                            color: kind.on ? Theme.tint : Theme.paper
                            border.width: 5
                            border.color: kind.on ? Theme.accent : Theme.line
                            Behavior on border.color { ColorAnimation { duration: Theme.motionTap } }

                            Sign {
                                x: 28
                                anchors.verticalCenter: parent.verticalCenter
                                width: 42
                                sign: dialog.signs[kind.row.kind] ?? "heart"
                                opacity: kind.on ? 1 : .5
                            }
                            Label {
                                x: 84
                                width: 124
                                anchors.verticalCenter: parent.verticalCenter
                                text: kind.row.name
                                font.weight: Font.Black
                                fontSizeMode: Text.HorizontalFit
                                color: kind.on ? Theme.ink : Theme.inkSoft
                            }
                            Rectangle {
                                x: parent.width - 58
                                anchors.verticalCenter: parent.verticalCenter
                                width: 40
                                height: 40
                                radius: 20
                                color: Theme.accent
                                scale: kind.on ? 1 : 0
                                Behavior on scale { NumberAnimation { duration: Theme.motionDialogOut; easing.type: Easing.OutBack } }
                                Sign {
                                    anchors.centerIn: parent
                                    width: 26
                                    sign: "check"
                                    white: true
                                }
                            }
                        }
                    }
                }
            }
        }
    }
}
