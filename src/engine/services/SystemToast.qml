import QtQuick

// A short line, as a phone's system shows it over every app.
Item {
    id: toast

    property alias text: line.text

    SequentialAnimation on opacity {
        NumberAnimation { from: 0; to: 1; duration: 160 }
        PauseAnimation { duration: 2000 }
        NumberAnimation { to: 0; duration: 400 }
        ScriptAction { script: toast.destroy() }
    }

    Rectangle {
        anchors.centerIn: line
        width: line.width + 72
        height: line.height + 40
        radius: Math.min(42, height / 2)
        color: "#E6333333"
    }
    Text {
        id: line
        x: (toast.width - width) / 2
        y: toast.height - height - 220
        width: Math.min(implicitWidth, 600)
        wrapMode: Text.Wrap
        horizontalAlignment: Text.AlignHCenter
        textFormat: Text.PlainText
        color: "white"
        font.pixelSize: 27
    }
}
