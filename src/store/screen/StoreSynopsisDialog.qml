import QtQuick
import Velmina

StoreSynopsisDialog {
    id: dialog

    dialogUiView: view

    DialogStage {
        id: view
        DialogPanel {
            objectName: "dialogPanel"
            width: 700
            buttons: SoftButton { objectName: "okButton"; width: 330; text: Texts.get("Common-CLOSE-text"); kind: "quiet"; onClicked: dialog.Close() }

            Label {
                objectName: "mainText"
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
                text: Texts.get("11-2-3-StoreStoryDetailDialog-text")
                font.pixelSize: 34
                font.weight: Font.Black
                lineHeight: 1.14
            }
            ListView {
                id: list
                objectName: "synopsisItemList"
                width: parent.width
                height: Math.min(contentHeight, view.room - 340)
                clip: true
                spacing: 24
                MoreBelow { parent: list; shown: !list.atYEnd }
                model: dialog.stories
                delegate: Item {
                    id: story
                    required property var modelData
                    width: ListView.view.width
                    height: 357 + 86 + words.height + 32
                    Rectangle { anchors.fill: parent; radius: 40; color: Theme.paper }
                    Pic {
                        objectName: "StoryThumbnailImage"
                        width: parent.width
                        height: 357
                        radius: 40
                        name: story.modelData.thumbnail
                    }
                    Art {
                        objectName: "StoryTitleImage"
                        x: 20
                        y: 362
                        width: 300
                        height: 81
                        horizontalAlignment: Image.AlignLeft
                        name: story.modelData.title
                    }
                    Art { objectName: "CharaImage"; x: parent.width - 116; y: 302; width: 98; height: 98; name: story.modelData.icon }
                    Label {
                        id: words
                        objectName: "SynopsisText"
                        x: 28
                        y: 446
                        width: parent.width - 56
                        text: Breaths.lay(story.modelData.synopsis, width / font.pixelSize)
                        wrapMode: Text.Wrap
                        font.pixelSize: 25
                        lineHeight: 1.14
                    }
                }
            }
        }
    }
}
