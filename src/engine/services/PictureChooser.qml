import QtQuick
import Velmina

PictureChooser {
    id: chooser

    component Line: Text {
        textFormat: Text.PlainText
        font.pixelSize: 28
        color: "#333333"
        elide: Text.ElideMiddle
    }

    InputShield { anchors.fill: parent }
    Rectangle { anchors.fill: parent; color: "white" }
    CanvasSafeArea {
        Line {
            visible: !chooser.atTop
            x: 36
            y: 26
            text: "‹"
            font.pixelSize: 56
            TapHandler { objectName: "galleryUp"; margin: 30; onTapped: chooser.GoUp() }
        }
        Line {
            x: 90
            y: 46
            width: parent.width - 290
            text: chooser.place
            font.bold: true
        }
        Line {
            x: parent.width - width - 36
            y: 46
            text: chooser.Say("Common-CANCEL-text")
            color: "#3478F6"
            TapHandler { margin: 30; onTapped: chooser.Cancel() }
        }
        Line {
            visible: !grid.count
            anchors.centerIn: parent
            text: chooser.Say("Device-NoPictures-text")
            color: "#888888"
        }
        GridView {
            id: grid
            y: 120
            width: parent.width
            height: parent.height - y
            cellWidth: width / 3
            cellHeight: cellWidth
            clip: true
            model: chooser.entries
            delegate: Item {
                id: cell
                objectName: "photo_" + index
                required property int index
                required property var modelData
                width: grid.cellWidth
                height: grid.cellHeight

                Rectangle {
                    anchors.fill: parent
                    anchors.margins: 3
                    color: "#EEEEEE"
                    Image {
                        anchors.fill: parent
                        source: cell.modelData.picture ?? ""
                        sourceSize.width: 320
                        sourceSize.height: 320
                        fillMode: Image.PreserveAspectCrop
                        asynchronous: true
                        autoTransform: true
                        cache: false
                    }
                    Line {
                        visible: !cell.modelData.picture
                        anchors.centerIn: parent
                        width: parent.width - 24
                        horizontalAlignment: Text.AlignHCenter
                        text: "📁\n" + cell.modelData.name
                        maximumLineCount: 3
                        wrapMode: Text.Wrap
                        elide: Text.ElideRight
                    }
                }
                TapHandler { onTapped: chooser.Choose(cell.index) }
            }
        }
    }
}
