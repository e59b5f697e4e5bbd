import QtQuick

// A note as a phone's system hangs it over every app: a tap opens what it is about, and after a while it goes by itself.
Item {
    id: note

    property string title
    property string text
    property real edge // below a notch
    signal tapped

    anchors.fill: parent

    SequentialAnimation {
        running: true
        NumberAnimation { target: card; property: "rise"; from: 1; to: 0; duration: 260; easing.type: Easing.OutCubic }
        PauseAnimation { duration: 5000 }
        NumberAnimation { target: card; property: "rise"; to: 1; duration: 260; easing.type: Easing.InCubic }
        ScriptAction { script: note.destroy() }
    }

    Rectangle {
        id: card
        property real rise: 1
        objectName: "systemNote"
        x: (note.width - width) / 2
        y: note.edge + 24 - rise * (note.edge + height + 48)
        width: 690
        height: Math.max(116, words.height + 44)
        radius: 40
        color: "#F2FFFFFF"
        border.width: 2
        border.color: "#22000000"

        Column {
            id: words
            x: 36
            y: 22
            width: parent.width - 72
            spacing: 4
            Text {
                width: parent.width
                text: note.title
                textFormat: Text.PlainText
                elide: Text.ElideRight
                color: "#222222"
                font.pixelSize: 27
                font.weight: Font.Bold
            }
            Text {
                width: parent.width
                text: note.text
                textFormat: Text.PlainText
                wrapMode: Text.Wrap
                maximumLineCount: 2
                elide: Text.ElideRight
                color: "#444444"
                font.pixelSize: 26
            }
        }
        MouseArea {
            anchors.fill: parent
            onClicked: {
                note.tapped()
                note.destroy()
            }
        }
    }
}
