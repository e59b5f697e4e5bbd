import QtQuick
import Velmina

TitleScreenAgreementDialog {
    id: dialog

    dialogUiView: view

    DialogStage {
        id: view

        Card {
            width: 690
            height: Math.min(view.room, 1180)
            radius: Theme.radiusSheet
            raised: true

            Flickable {
                id: terms
                objectName: "scrollRect"
                x: 40
                y: 44
                width: parent.width - 80
                height: parent.height - y - 252
                clip: true
                contentHeight: content.height
                boundsBehavior: Flickable.StopAtBounds
                onContentYChanged: check()
                onHeightChanged: check()
                onContentHeightChanged: check()
                function check() {
                    if (content.height > 0 && dialog.rows.length)
                        dialog.CheckScrollPos(contentHeight <= height ? 0 : 1 - contentY / (contentHeight - height))
                }

                Column {
                    id: content
                    width: terms.width
                    Repeater {
                        model: dialog.rows
                        Item {
                            id: row
                            required property var modelData
                            readonly property bool heading: modelData.type === 0 || modelData.type === 3
                            width: terms.width
                            height: modelData.type === 1 ? modelData.height : words.height
                            Label {
                                id: number
                                visible: text
                                text: row.modelData.number
                                font.pixelSize: row.modelData.fontSize
                                lineHeight: row.modelData.lineSpacing
                                color: Theme.inkAccent
                                font.weight: Font.Bold
                            }
                            Label {
                                id: words
                                x: number.visible ? 46 : 0
                                width: parent.width - x
                                text: Breaths.lay(row.modelData.text, width / font.pixelSize)
                                wrapMode: Text.Wrap
                                font.pixelSize: row.modelData.fontSize
                                font.weight: row.heading ? Font.Black : Font.Medium
                                lineHeight: row.modelData.lineSpacing
                                horizontalAlignment: row.modelData.type === 0 ? Text.AlignHCenter
                                                     : row.modelData.type === 4 ? Text.AlignRight
                                                     : row.modelData.type === 5 ? Text.AlignHCenter : Text.AlignLeft
                            }
                        }
                    }
                }
            }
            // How far she has read.
            Rectangle {
                readonly property real track: parent.height - 296
                x: parent.width - 22
                y: 44 + terms.visibleArea.yPosition * track
                width: 8
                height: terms.visibleArea.heightRatio * track
                radius: 4
                color: Theme.line
            }
            Rectangle {
                x: 40
                y: terms.y + terms.height + 12
                width: parent.width - 80
                height: 3
                color: Theme.line
            }
            CheckBox {
                id: agree
                objectName: "agreeToggle"
                x: (parent.width - width) / 2
                y: terms.y + terms.height + 30
                enabled: dialog.readToEnd
                opacity: 1 // it says what is still to do: only the box waits
                indicator.opacity: enabled ? 1 : .4
                checked: dialog.agreed
                text: Texts.get(dialog.readToEnd ? "1-4-1TermsAgree-text" : "1-4-1TermsReadOn-text")
                onClicked: dialog.SetAgreed(checked)
            }
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                y: parent.height - 140
                spacing: 22
                SoftButton {
                    objectName: "cancelButton"
                    se: Se.Cancel
                    width: 250
                    text: Texts.get("1-4-1TermsRefuse-text")
                    kind: "quiet"
                    onClicked: dialog.Cancel()
                }
                SoftButton {
                    objectName: "okButton"
                    se: Se.Ok
                    width: 300
                    text: Texts.get("1-4-1TermsBegin-text")
                    enabled: dialog.agreed
                    opacity: enabled ? 1 : .4
                    onClicked: dialog.Accept()
                }
            }
        }
    }
}
