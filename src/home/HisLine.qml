import QtQuick
import Velmina

// What he is doing, and what he says about it, letter by letter.
Card {
    id: bubble

    property string now
    property string said
    property string known // what she has read before stands there at once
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

    // In large letters as long as two lines hold it.
    readonly property string large: Breaths.lay(said, 594 / 31, true)
    readonly property bool small: large.split("\n").length > 2
    readonly property string words: small ? Breaths.lay(said, 594 / 26, true) : large

    function markup(text) { return text.replace(/&/g, "&amp;").replace(/</g, "&lt;").replace(/\n/g, "<br>") }

    function speak()
    {
        speech.stop();
        letters = 0;
        if (shown && said && said === known) {
            letters = words.length;
            opacity = scale = 1;
        } else if (shown && said) {
            typing.to = words.length;
            typing.duration = 42 * words.length;
            speech.start();
        } else {
            opacity = 0;
        }
    }
    onWordsChanged: speak()
    onShownChanged: speak()

    SequentialAnimation {
        id: speech
        PauseAnimation { duration: 420 }
        ParallelAnimation {
            NumberAnimation { target: bubble; property: "opacity"; to: 1; duration: Theme.motionDialogOut }
            NumberAnimation { target: bubble; property: "scale"; to: 1; duration: Theme.motionSlide; easing.type: Easing.OutBack }
        }
        NumberAnimation { id: typing; target: bubble; property: "letters"; from: 0 }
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
    // Laid out as a whole from the first letter on, so that nothing moves while he speaks.
    Label {
        objectName: "hisWords"
        x: 40
        width: 594
        height: parent.height
        verticalAlignment: Text.AlignVCenter
        wrapMode: Text.Wrap
        lineHeight: bubble.words.split("\n").length > 2 ? 1 : 1.2
        textFormat: Text.StyledText
        text: bubble.markup(bubble.words.slice(0, bubble.letters)) + "<font color=\"#00000000\">" + bubble.markup(bubble.words.slice(bubble.letters)) + "</font>"
        font.weight: Font.Bold
        font.pixelSize: bubble.small ? 26 : 31
    }
    Rectangle {
        visible: bubble.now
        x: parent.width - width - 30
        y: -24
        width: doing.implicitWidth + 44
        height: 46
        radius: 23
        color: Theme.accentFill
        Label {
            id: doing
            anchors.centerIn: parent
            text: Texts.get("2-1-1Now-text").replace("{0}", bubble.now)
            font.pixelSize: 21
            font.weight: Font.Black
            color: Theme.accentInk
        }
    }
}
