import QtQuick
import Velmina

// Stands in for the whole game while her data cannot be opened. Ends with 1 when she wants to try again, with 2 to begin anew.
Window {
    id: page

    property string reason
    property bool lost // trying again would not help

    width: 450
    height: 974
    visible: true
    color: Theme.paper
    title: Texts.get("Common-GameName-text")

    Item {
        anchors.centerIn: parent
        width: 690
        height: sheet.y + sheet.height
        scale: Math.min(page.width / 750, page.height / (height + 80))

        Art {
            anchors.horizontalCenter: parent.horizontalCenter
            width: 480
            height: 640
            name: "ScenarioFigures/stand_oru_shy"
        }
        Card {
            id: sheet
            y: 500
            width: parent.width
            height: words.height + 100
            radius: Theme.radiusSheet
            raised: true

            Column {
                id: words
                y: 50
                width: parent.width
                spacing: 36

                Label {
                    width: parent.width
                    text: Texts.get("Common-DataClosedSorry-text")
                    horizontalAlignment: Text.AlignHCenter
                    font.pixelSize: Theme.typeTitle
                    font.weight: Font.Black
                }
                Label {
                    width: parent.width
                    text: page.reason
                    horizontalAlignment: Text.AlignHCenter
                    lineHeight: 1.2
                }
                Rectangle {
                    objectName: "againButton"
                    anchors.horizontalCenter: parent.horizontalCenter
                    width: 360
                    height: 92
                    radius: height / 2
                    color: area.pressed ? Theme.accentDeep : Theme.accentFill
                    Label {
                        anchors.centerIn: parent
                        text: Texts.get(page.lost ? "Common-DataClosedAnew-text" : "Common-Again-text")
                        font.pixelSize: Theme.typeButton
                        font.weight: Font.Black
                        color: Theme.accentInk
                    }
                    MouseArea {
                        id: area
                        anchors.fill: parent
                        onClicked: Qt.exit(page.lost ? 2 : 1)
                    }
                }
            }
        }
    }
}
