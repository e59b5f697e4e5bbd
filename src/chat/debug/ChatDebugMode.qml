import QtQuick
import Velmina

ChatDebugMode {
    id: panel

    dialogUiView: view

    DialogStage {
        id: view

        Card {
            objectName: "debugPanel"
            width: 686
            height: 1100
            radius: Theme.radiusSheet

            Label { objectName: "boyNameText"; x: 36; y: 34; text: panel.boyName; font.pixelSize: Theme.typeHeading; font.weight: Font.Black }
            SignButton { objectName: "chatTriggerDebugPanelOff"; x: 586; y: 24; sign: "close"; onClicked: panel.Close() }
            Field { objectName: "chatTriggerFilter"; x: 36; y: 112; width: 614; onTextChanged: panel.Filter(text) }
            ListView {
                objectName: "chatTriggerScrollRect"
                x: 36
                y: 216
                width: 614
                height: 700
                clip: true
                spacing: 8
                model: panel.triggers
                delegate: Pressable {
                    id: trigger
                    required property var row
                    objectName: "trigger_" + row.id
                    width: 614
                    height: 72
                    onClicked: panel.Select(row.id)
                    Rectangle { anchors.fill: parent; radius: 24; color: Theme.tint }
                    Label { x: 24; width: 566; anchors.verticalCenter: parent.verticalCenter; text: trigger.row.label; elide: Text.ElideRight; font.pixelSize: 25 }
                }
            }
            Label { objectName: "selectedChatTriggerText"; x: 36; y: 936; width: 614; text: panel.selected; elide: Text.ElideRight; font.pixelSize: 25 }
            SoftButton { objectName: "chatTriggerDebugSendBtn"; x: 193; y: 984; width: 300; text: "送信"; onClicked: panel.SendChatTrigger() }
        }
    }
}
