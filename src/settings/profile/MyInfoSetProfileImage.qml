import QtQuick
import Velmina

// She moves her picture under the window until it sits right; the ring shows how it looks beside her messages.
MyInfoSetProfileImage {
    id: crop

    dialogUiView: view

    AnimatedView {
        id: view
        anchors.fill: parent
        opacity: visibility

        InputShield { anchors.fill: parent }
        Rectangle { anchors.fill: parent; color: "#1A1016" }
        CanvasSafeArea {
            id: area

            Item {
                id: pos01
                objectName: "pos01"
                x: (parent.width - width) / 2
                y: (parent.height - crop.frame) / 2 - 60
                width: crop.frame
                height: crop.frame

                Image {
                    objectName: "ImageToCrop"
                    x: crop.place.x
                    y: crop.place.y
                    width: crop.place.width
                    height: crop.place.height
                    source: crop.source
                    mipmap: true
                }
                Repeater { // the mask
                    model: [[-1200, -1600, 2400 + crop.frame, 1600], [-1200, crop.frame, 2400 + crop.frame, 1600],
                            [-1200, 0, 1200, crop.frame], [crop.frame, 0, 1200, crop.frame]]
                    Rectangle {
                        required property var modelData
                        objectName: "cropPanelMask"
                        x: modelData[0]
                        y: modelData[1]
                        width: modelData[2]
                        height: modelData[3]
                        color: "#B8180C1C"
                    }
                }
                Rectangle { anchors.fill: parent; anchors.margins: -6; radius: 8; color: "transparent"; border.width: 6; border.color: "white" }
                Rectangle { anchors.fill: parent; radius: width / 2; color: "transparent"; border.width: 4; border.color: "#B0FFFFFF" }
            }
            Item { // she may take hold of it anywhere
                id: table
                anchors.fill: parent

                DragHandler {
                    property vector2d before
                    target: null
                    onActiveChanged: before = Qt.vector2d(0, 0)
                    onTranslationChanged: {
                        crop.Move(translation.x - before.x, translation.y - before.y)
                        before = translation
                    }
                }
                PinchHandler {
                    property real before: 1
                    target: null
                    onActiveChanged: before = 1
                    onActiveScaleChanged: {
                        const at = table.mapToItem(pos01, centroid.position)
                        crop.Zoom(activeScale / before, at.x, at.y)
                        before = activeScale
                    }
                }
                WheelHandler {
                    target: null
                    onWheel: event => {
                        const at = table.mapToItem(pos01, event.x, event.y)
                        crop.Zoom(Math.pow(1.1, event.angleDelta.y / 120), at.x, at.y)
                    }
                }
            }
            SignButton { objectName: "backButton"; x: 20; y: 20; width: 80; kind: "card"; sign: "back"; enabled: !crop.saving; onClicked: crop.BackToMyInfo() }
            Label { objectName: "photoHeaderText"; x: 120; y: 34; text: Texts.get("3-1-1PhotoHeader-text"); font.pixelSize: 40; font.weight: Font.Black; color: "white" }
            Label {
                objectName: "photoDescriptionText"
                anchors.horizontalCenter: parent.horizontalCenter
                y: pos01.y - 130
                horizontalAlignment: Text.AlignHCenter
                text: Texts.get("3-1-1PhotoDescription-text")
                font.pixelSize: 27
                font.weight: Font.Bold
                lineHeight: 1.14
                color: "white"
            }
            Card {
                y: parent.height - 250
                width: 750
                height: 340
                radius: 56
                raised: true
                SoftButton {
                    objectName: "buttonApply"
                    anchors.horizontalCenter: parent.horizontalCenter
                    y: 36
                    width: 600
                    height: 96
                    text: Texts.get("3-1-1PhotoSaveButton-text")
                    busy: crop.saving
                    onClicked: crop.TakeCropOnly()
                }
                Pressable {
                    objectName: "resetButton"
                    anchors.horizontalCenter: parent.horizontalCenter
                    y: 148
                    width: back.width + 80
                    height: 72
                    enabled: !crop.saving
                    onClicked: crop.ResetImage()
                    Row {
                        id: back
                        anchors.centerIn: parent
                        spacing: 12
                        Sign { anchors.verticalCenter: parent.verticalCenter; sign: "refresh"; width: 34 }
                        Label { text: Texts.get("3-1-1PhotoResetButton-text"); font.pixelSize: 27; font.weight: Font.Bold }
                    }
                }
            }
        }
        InputShield {
            objectName: "inputBlocker"
            anchors.fill: parent
            visible: crop.saving
        }
    }
}
