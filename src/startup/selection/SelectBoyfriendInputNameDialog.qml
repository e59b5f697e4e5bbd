import QtQuick
import Velmina

// Lies below his face: he is the one who asks, so he stays in sight.
SelectBoyfriendInputNameDialog {
    id: dialog

    dialogUiView: view
    lastNameInputField: lastField
    firstNameInputField: firstField
    opacity: alpha

    component Space: Item {
        property int place
        width: 690
        height: dialog.spacers[place]
    }
    component Lines: Text { // as high as its line breaks ask for
        property real step
        anchors.horizontalCenter: parent?.horizontalCenter
        visible: text
        width: 603
        height: step * text.split("\n").length
        textFormat: Text.PlainText
        horizontalAlignment: Text.AlignHCenter
        lineHeightMode: Text.FixedHeight
        lineHeight: step
    }
    component Input: Field {
        anchors.horizontalCenter: parent?.horizontalCenter
        onPressed: dialog.OnFieldPressed()
        // So that typing replaces what stands there.
        onActiveFocusChanged: if (activeFocus) Qt.callLater(selectAll) // qmllint disable
    }
    component Name: Label {
        x: 82
        visible: text
        height: 40
        font.pixelSize: 24
        font.weight: Font.Bold
        color: Theme.inkSoft
    }

    DialogStage {
        id: view
        low: true

        Card {
            id: sheet
            width: 700
            height: column.height
            radius: Theme.radiusSheet
            raised: true

            Column {
                id: column
                width: parent.width
                Space { place: 0 }
                Lines {
                    objectName: "mainText"
                    text: dialog.mainText
                    step: 35
                    font.pixelSize: 28
                    font.weight: Font.Black
                    color: Theme.ink
                }
                Space { place: 1; visible: dialog.mainText }
                Name { text: dialog.lastNameLabel }
                Input {
                    id: lastField
                    objectName: "lastNameInputField"
                    visible: dialog.lastNamePlaceholder
                    text: dialog.lastName
                    placeholderText: dialog.lastNamePlaceholder
                    validator: dialog.lastNameFilter
                    readOnly: dialog.pickerMode
                    onAccepted: firstField.forceActiveFocus()
                    Sign {
                        visible: dialog.pickerMode
                        anchors.verticalCenter: parent.verticalCenter
                        x: parent.width - width - 26
                        sign: "calendar"
                    }
                    MouseArea {
                        objectName: "buttonForAvoidingPlugInBug"
                        anchors.fill: parent
                        enabled: dialog.pickerMode
                        visible: enabled
                        onClicked: dialog.OnLastNameInputFieldClicked()
                    }
                }
                Space { place: 2; visible: lastField.visible }
                Name { text: dialog.firstNameLabel }
                Input {
                    id: firstField
                    objectName: "firstNameInputField"
                    visible: dialog.firstNamePlaceholder
                    text: dialog.firstName
                    placeholderText: dialog.firstNamePlaceholder
                    validator: dialog.firstNameFilter
                }
                Space { place: 3; visible: firstField.visible }
                Lines {
                    text: dialog.refusal || dialog.warning
                    step: 31
                    font.pixelSize: dialog.refusal ? 24 : 22
                    font.weight: dialog.refusal ? Font.Bold : Font.Medium
                    color: dialog.refusal ? Theme.inkDanger : Theme.inkSoft
                }
                Space { place: 4; visible: dialog.refusal || dialog.warning }
                SoftButton {
                    objectName: "okButton"
                    se: Se.Ok
                    anchors.horizontalCenter: parent.horizontalCenter
                    width: 360
                    text: "OK"
                    onClicked: dialog.OnBtnPressed(0)
                }
                Space { place: 5 }
            }
        }
    }
}
