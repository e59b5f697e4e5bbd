import QtQuick
import Velmina

// Says honestly what it is, and still gives her something to look at.
AdFilm {
    id: film

    component Line: Text {
        width: 620
        anchors.horizontalCenter: parent.horizontalCenter
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.Wrap
        textFormat: Text.PlainText
        color: "white"
        font.pixelSize: 28
        font.weight: Font.Medium
    }
    component Choice: AnimatedButton {
        id: choice
        property alias text: words.text
        property bool main: false
        width: 250
        height: 84
        Rectangle { anchors.fill: parent; radius: 42; color: choice.main ? "#3E6BD6" : "#EEF1F7" }
        Line { id: words; anchors.centerIn: parent; width: parent.width; color: choice.main ? "white" : "#33405E"; font.weight: Font.Bold }
    }

    InputShield { anchors.fill: parent }
    Rectangle {
        anchors.fill: parent
        gradient: Gradient {
            GradientStop { position: 0; color: "#20264A" }
            GradientStop { position: .6; color: "#4C3F7C" }
            GradientStop { position: 1; color: "#C9748F" }
        }
    }
    Repeater { // a calm evening sky
        model: 26
        Rectangle {
            id: star
            required property int index
            x: (index * 197 % 100) / 100 * film.width
            y: (index * 71 % 62) / 100 * film.height
            width: 4 + index % 3 * 3
            height: width
            radius: width / 2
            color: "white"
            SequentialAnimation on opacity {
                loops: Animation.Infinite
                NumberAnimation { from: .25; to: .9; duration: 900 + star.index * 67 }
                NumberAnimation { to: .25; duration: 900 + star.index * 67 }
            }
        }
    }
    CanvasSafeArea {
        Column {
            anchors.centerIn: parent
            width: parent.width
            spacing: 26
            Line { text: film.Say("Device-FilmTitle-text"); font.pixelSize: 46; font.weight: Font.Black }
            Line { text: film.Say("Device-Film-text"); lineHeight: 1.3 }
        }
        Rectangle {
            x: 30
            y: 30
            width: left.implicitWidth + 44
            height: 64
            radius: 32
            color: "#66000000"
            Text { id: left; anchors.centerIn: parent; textFormat: Text.PlainText; color: "white"; font.pixelSize: 26; text: film.Say("Device-FilmSeconds-text").replace("{0}", film.seconds) }
        }
        AnimatedButton {
            objectName: "adCloseButton"
            x: parent.width - width - 10
            y: 10
            width: 104
            height: 104
            onClicked: film.Ask(true)
            Rectangle {
                anchors.centerIn: parent
                width: 64
                height: 64
                radius: 32
                color: "#66000000"
                Text { anchors.centerIn: parent; text: "×"; color: "white"; font.pixelSize: 40 }
            }
        }
    }
    Rectangle {
        visible: film.asking
        anchors.fill: parent
        color: "#99000000"
        InputShield { anchors.fill: parent }
        Rectangle {
            anchors.centerIn: parent
            width: 640
            height: words.height + 80
            radius: 40
            color: "white"
            Column {
                id: words
                y: 40
                width: parent.width
                spacing: 28
                Line { text: film.warning[0] ?? ""; color: "#33405E"; font.pixelSize: 38; font.weight: Font.Black }
                Line { text: film.warning[1] ?? ""; color: "#33405E"; width: 380 } // breaks between its two halves
                Row {
                    anchors.horizontalCenter: parent.horizontalCenter
                    spacing: 30
                    Choice { objectName: "adLeaveButton"; text: film.warning[2] ?? ""; onClicked: film.Cancel() }
                    Choice { objectName: "adStayButton"; main: true; text: film.warning[3] ?? ""; onClicked: film.Ask(false) }
                }
            }
        }
    }
}
