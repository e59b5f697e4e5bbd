import QtQuick
import Velmina

CommonWebViewDialogUI {
    id: dialog

    dialogUiView: view
    page: page

    DialogStage {
        id: view

        Card {
            objectName: "dialogPanel"
            width: 710
            height: Math.min(view.room, 1420)
            color: Theme.paper // as the pages are
            border.width: Theme.dark ? 3 : 0
            border.color: Theme.line
            radius: Theme.radiusSheet
            raised: true

            Item {
                id: top
                width: 690
                height: dialog.spacers[0]
            }
            Item {
                x: 24
                y: top?.height ?? 0
                width: parent.width - 48
                height: (below?.y ?? 0) - y

                WebPage {
                    id: page
                    anchors.fill: parent
                    onFailed: dialog.OnPageError()
                }
                Column {
                    visible: dialog.reloadButton
                    anchors.centerIn: parent
                    spacing: 28

                    Label {
                        anchors.horizontalCenter: parent.horizontalCenter
                        text: Texts.get("Common-PageNotLoaded-text")
                        color: Theme.inkSoft
                    }
                    SoftButton {
                        objectName: "reloadButton"
                        anchors.horizontalCenter: parent.horizontalCenter
                        width: 300
                        text: Texts.get("Common-Again-text")
                        onClicked: dialog.Reload()
                    }
                }
            }
            Column {
                id: below
                anchors.bottom: parent.bottom
                width: parent.width

                Item { width: 690; height: dialog.spacers[1] }
                DialogToggle {
                    visible: text
                    anchors.horizontalCenter: parent.horizontalCenter
                    text: dialog.toggleText
                    on: dialog.toggleOn
                    onBoxTapped: dialog.FlipToggle()
                    onTextTapped: dialog.FlipToggle()
                }
                Item { visible: dialog.toggleText; width: 690; height: dialog.spacers[2] }
                SoftButton {
                    objectName: "closeButton"
                    se: Se.None
                    anchors.horizontalCenter: parent.horizontalCenter
                    width: 330
                    text: dialog.closeText || Texts.get("Common-CLOSE-text")
                    kind: "quiet"
                    onClicked: dialog.PressClose()
                }
                Item { width: 690; height: dialog.spacers[3] + 8 }
            }
            SignButton {
                objectName: "topXButton"
                se: Se.None
                visible: dialog.topXButton
                x: parent.width - 76
                y: -20
                width: 88
                kind: "card"
                sign: "close"
                onClicked: dialog.PressTopX()
            }
        }
    }
}
