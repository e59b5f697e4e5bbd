import QtQuick
import Velmina

ShareSheet {
    id: sheet

    component Line: Text {
        textFormat: Text.PlainText
        font.pixelSize: 28
        color: "#333333"
    }

    InputShield { anchors.fill: parent }
    Rectangle {
        anchors.fill: parent
        color: "#66000000"
        MouseArea { anchors.fill: parent; onClicked: sheet.Cancel() }
        NumberAnimation on opacity { from: 0; to: 1; duration: 160 }
    }
    CanvasSafeArea {
        id: area

        Rectangle {
            id: card
            property real risen // its height is known only later, and grows
            x: 16
            y: area.height - (height + 16) * risen
            width: parent.width - 32
            height: column.height + 56
            radius: 36
            color: "white"
            NumberAnimation on risen { from: 0; to: 1; duration: 220; easing.type: Easing.OutCubic }
            MouseArea { anchors.fill: parent }
            Column {
                id: column
                x: 36
                y: 28
                width: parent.width - 72
                spacing: 12

                Row {
                    width: parent.width
                    spacing: 20
                    Repeater {
                        model: sheet.pictures
                        Image {
                            required property string modelData
                            width: 120
                            height: 160
                            source: modelData
                            fillMode: Image.PreserveAspectCrop
                            sourceSize.height: 320
                        }
                    }
                    Line {
                        objectName: "sharedText"
                        width: parent.width - sheet.pictures.length * 140
                        text: sheet.text || sheet.Say("Device-SharedPictures-text")
                        wrapMode: Text.Wrap
                        maximumLineCount: 5
                        elide: Text.ElideRight
                        font.pixelSize: 25
                    }
                }
                Line {
                    visible: text
                    width: parent.width
                    wrapMode: Text.Wrap
                    text: sheet.trouble || (sheet.pictures.length ? sheet.Say("Device-SharePaste-text") : "")
                    color: sheet.trouble ? "#D93025" : "#777777"
                    font.pixelSize: 23
                }
                Repeater {
                    model: sheet.ways
                    Item {
                        id: way
                        objectName: "share_" + modelData.name
                        required property var modelData
                        width: column.width
                        height: 88
                        Rectangle {
                            anchors.verticalCenter: parent.verticalCenter
                            width: 64
                            height: 64
                            radius: 32
                            color: way.modelData.color
                            Line { anchors.centerIn: parent; text: way.modelData.sign; color: "white"; font.bold: true; font.pixelSize: 34 }
                        }
                        Line { x: 88; anchors.verticalCenter: parent.verticalCenter; text: way.modelData.label }
                        MouseArea { anchors.fill: parent; onClicked: sheet.Choose(way.modelData.name) }
                    }
                }
                Rectangle { width: parent.width; height: 2; color: "#EEEEEE" }
                Item {
                    objectName: "shareCancel"
                    width: parent.width
                    height: 80
                    Line { anchors.centerIn: parent; text: sheet.Say("Common-CANCEL-text"); color: "#3478F6"; font.bold: true }
                    MouseArea { anchors.fill: parent; onClicked: sheet.Cancel() }
                }
            }
        }
    }
    InputShield { anchors.fill: parent; visible: card.risen < 1 } // a second tap means no answer yet
}
