import QtQuick
import Velmina

// What he is doing, and what he says about it, letter by letter.
Card {
    id: bubble

    property string now
    property string line
    property bool shown: false
    property int letters: 0

    width: 670
    height: 140
    raised: true
    radius: 44
    transformOrigin: Item.Top
    visible: opacity > 0
    opacity: 0
    scale: .8

    function speak()
    {
        speech.stop();
        letters = 0;
        if (shown && line) speech.start();
        else opacity = 0;
    }
    onLineChanged: speak()
    onShownChanged: speak()

    SequentialAnimation {
        id: speech
        PauseAnimation { duration: 420 }
        ParallelAnimation {
            NumberAnimation { target: bubble; property: "opacity"; to: 1; duration: Theme.motionDialogOut }
            NumberAnimation { target: bubble; property: "scale"; to: 1; duration: Theme.motionSlide; easing.type: Easing.OutBack }
        }
        NumberAnimation { target: bubble; property: "letters"; from: 0; to: bubble.line.length; duration: 42 * bubble.line.length }
    }

    Rectangle {
        x: 300
        y: -14
        width: 38
        height: 38
        rotation: 45
        radius: 8
        color: Theme.card
    }
    Label {
        x: 40
        width: 594
        height: parent.height
        verticalAlignment: Text.AlignVCenter
        wrapMode: Text.Wrap
        lineHeight: 1.2
        text: bubble.line.substring(0, bubble.letters)
        font.weight: Font.Bold
        font.pixelSize: bubble.line.length > 38 ? 27 : 31
    }
    Rectangle {
        visible: bubble.now
        x: parent.width - width - 30
        y: -24
        width: doing.implicitWidth + 44
        height: 46
        radius: 23
        color: Theme.accent
        Label {
            id: doing
            anchors.centerIn: parent
            text: "いま：" + bubble.now
            font.pixelSize: 21
            font.weight: Font.Black
            color: Theme.accentInk
        }
    }
}
