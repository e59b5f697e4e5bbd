import QtQuick
import Velmina

// The picture with a frame over the part that stays: its corners and the whole of it follow the finger.
PictureCropper {
    id: cropper

    dialogUiView: view

    component Corner: Item {
        id: corner
        property bool east
        property bool south
        objectName: "corner" + (south ? "Bottom" : "Top") + (east ? "Right" : "Left")
        x: (east ? frame.width : 0) - 44
        y: (south ? frame.height : 0) - 44
        width: 88
        height: 88
        Rectangle {
            anchors.centerIn: parent
            width: 44
            height: 44
            radius: 22
            color: Theme.accent
            border.width: 6
            border.color: "white"
        }
        Hand { onMoved: (dx, dy) => cropper.Drag(corner.east, corner.south, dx, dy) }
    }
    component Hand: MouseArea {
        property point last
        signal moved(real dx, real dy)
        anchors.fill: parent
        preventStealing: true
        onPressed: mouse => last = mapToItem(picture, mouse.x, mouse.y)
        onPositionChanged: mouse => {
            const now = mapToItem(picture, mouse.x, mouse.y)
            moved((now.x - last.x) / picture.width, (now.y - last.y) / picture.height)
            last = now
        }
    }

    AnimatedView {
        id: view
        anchors.fill: parent
        opacity: visibility

        InputShield { anchors.fill: parent }
        Rectangle { anchors.fill: parent; color: "#1A1016" }
        CanvasSafeArea {
            id: area

            Label {
                objectName: "cropHint"
                y: 40
                width: 750
                horizontalAlignment: Text.AlignHCenter
                text: cropper.hint
                font.pixelSize: 30
                font.weight: Font.Black
                color: "white"
            }
            Image {
                id: picture
                objectName: "cropPicture"
                readonly property size whole: cropper.pictureSize
                readonly property real fit: Math.min(660 / Math.max(1, whole.width), (area.height - 300) / Math.max(1, whole.height))
                anchors.horizontalCenter: parent.horizontalCenter
                y: 116 + (area.height - 300 - height) / 2
                width: whole.width * fit
                height: whole.height * fit
                source: cropper.source

                Repeater { // what goes
                    model: [
                        Qt.rect(0, 0, picture.width, frame.y),
                        Qt.rect(0, frame.y + frame.height, picture.width, picture.height - frame.y - frame.height),
                        Qt.rect(0, frame.y, frame.x, frame.height),
                        Qt.rect(frame.x + frame.width, frame.y, picture.width - frame.x - frame.width, frame.height)
                    ]
                    Rectangle {
                        required property rect modelData
                        x: modelData.x
                        y: modelData.y
                        width: modelData.width
                        height: modelData.height
                        color: "#B01A1016"
                    }
                }
                Rectangle {
                    id: frame
                    objectName: "cropFrame"
                    x: cropper.part.x * picture.width
                    y: cropper.part.y * picture.height
                    width: cropper.part.width * picture.width
                    height: cropper.part.height * picture.height
                    color: "transparent"
                    border.width: 5
                    border.color: "white"
                    Hand { onMoved: (dx, dy) => cropper.Move(dx, dy) }
                    Corner {}
                    Corner { east: true }
                    Corner { south: true }
                    Corner { east: true; south: true }
                }
            }
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                y: area.height - 140
                spacing: 20
                SoftButton { objectName: "cropCancelButton"; width: 300; kind: "quiet"; se: Se.Cancel; text: Texts.get("Common-CANCEL-text"); onClicked: cropper.Cancel() }
                SoftButton { objectName: "cropSaveButton"; width: 340; se: Se.Shutter; text: Texts.get("Common-Save-text"); onClicked: cropper.Save() }
            }
        }
    }
}
