import QtQuick
import Velmina

InitScreenDebugMenu {
    id: menu

    dialogUiView: view

    AnimatedView {
        id: view
        anchors.fill: parent

        InputShield { anchors.fill: parent }
        Paper { anchors.fill: parent }
        CanvasSafeArea {
            Flickable {
                anchors.fill: parent
                anchors.topMargin: Theme.spaceTopBar
                anchors.bottomMargin: 140
                contentHeight: all.height + 40
                clip: true
                Column {
                    id: all
                    x: 32
                    width: 686
                    spacing: 14

                    Label {
                        objectName: "versionInfoText"
                        width: parent.width
                        text: menu.versionInfoText
                        font.pixelSize: 21
                        color: Theme.inkSoft
                    }
                    Repeater {
                        model: menu.controls
                        Card {
                            id: control
                            required property var modelData
                            readonly property bool field: modelData.kind === "field"
                            width: 686
                            height: field ? 150 : 92
                            radius: 30

                            Label {
                                x: 24
                                y: control.field ? 12 : (parent.height - height) / 2
                                width: control.modelData.kind === "choice" ? 250 : 500
                                text: control.modelData.label
                                font.pixelSize: 24
                                fontSizeMode: Text.HorizontalFit
                                minimumPixelSize: 16
                            }
                            Loader {
                                x: control.field ? 16 : parent.width - width - 20
                                y: control.field ? 54 : (parent.height - height) / 2
                                sourceComponent: control.field ? field : control.modelData.kind === "choice" ? choice : toggle
                            }
                            Component {
                                id: field
                                Field {
                                    objectName: control.modelData.name
                                    width: 654
                                    text: menu.values[control.modelData.name] ?? ""
                                    onTextEdited: menu.Set(control.modelData.name, text)
                                }
                            }
                            Component {
                                id: toggle
                                Switch {
                                    objectName: control.modelData.name
                                    checked: menu.values[control.modelData.name] ?? false
                                    onToggled: menu.Set(control.modelData.name, checked)
                                }
                            }
                            Component {
                                id: choice
                                SoftButton { // each tap goes on to the next one
                                    property int at: 0
                                    objectName: control.modelData.name
                                    width: 380
                                    height: 68
                                    size: 22
                                    kind: "quiet"
                                    text: control.modelData.options[at]
                                    onClicked: {
                                        at = (at + 1) % control.modelData.options.length
                                        menu.Set(control.modelData.name, text)
                                    }
                                }
                            }
                        }
                    }
                    Flow {
                        width: parent.width
                        spacing: 12
                        Repeater {
                            model: menu.actions
                            SoftButton {
                                required property var modelData
                                objectName: modelData.name
                                height: 72
                                size: 23
                                kind: "quiet"
                                text: modelData.label
                                onClicked: menu.Act(modelData.name)
                            }
                        }
                    }
                }
            }
            SoftButton {
                objectName: "startGameButton"
                anchors.horizontalCenter: parent.horizontalCenter
                y: parent.height - 122
                width: 480
                text: "ゲームスタート"
                onClicked: menu.Act("startGameButton")
            }
            TopBar { title: "デバッグメニュー"; back: false }
        }
    }
}
