import QtMultimedia
import QtQuick
import Velmina

// Covers its screen with a movie. A narrower screen sees the middle of the picture, a wider one all of it.
PlayMoviePanel {
    id: panel

    visible: false
    qmwManaController: movie
    buttonSkip: skip

    Rectangle {
        anchors.fill: parent
        color: "black"
    }
    InputShield {
        anchors.fill: parent
    }
    QmwManaMovieControllerForAAS {
        id: movie
        anchors.fill: parent
        target: picture

        VideoOutput {
            id: picture
            anchors.fill: parent
            fillMode: width * 16 > height * 9 + 16 ? VideoOutput.PreserveAspectFit : VideoOutput.PreserveAspectCrop
        }
    }
    CanvasSafeArea {
        Pressable {
            id: skip
            objectName: "buttonSkip"
            visible: panel.skippable
            anchors.right: parent.right
            anchors.top: parent.top
            anchors.margins: 32
            width: words.width + 72
            height: 72

            Rectangle {
                anchors.fill: parent
                radius: height / 2
                color: Qt.rgba(0, 0, 0, .45)
                border.width: 2
                border.color: Qt.rgba(1, 1, 1, .35)
            }
            Row {
                id: words
                anchors.centerIn: parent
                spacing: 8
                Label {
                    anchors.verticalCenter: parent.verticalCenter
                    text: "スキップ"
                    color: "white"
                    font.pixelSize: 26
                }
                Sign {
                    anchors.verticalCenter: parent.verticalCenter
                    sign: "skip"
                    white: true
                    width: 32
                }
            }
        }
    }
}
