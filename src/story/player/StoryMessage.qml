import QtQuick
import Velmina

// The message window. Who speaks has a plate in his own colour, also when both talk; what she thinks has none.
// Over a still it is only light and letters, so that the picture stays whole.
Item {
    id: message

    property string who                // oru, ibe, you, another name, or empty: what she thinks
    property string name
    property string text
    property real typed: 1             // how much of it stands there
    property bool waits: true          // for her tap
    property bool film: false          // over a still
    property bool auto: false
    property bool asks: false          // choices follow: no taller than its words
    property real from: 0              // where he stands who says it, from the left; 0: nowhere
    readonly property real room: width - 84
    readonly property string large: Breaths.lay(text, room / 35)
    readonly property bool small: large.split("\n").length > 3
    readonly property string words: small ? Breaths.lay(text, room / 31) : large
    readonly property int lines: words.split("\n").length
    readonly property int line: small ? 46 : 56
    readonly property bool done: typed === 1
    readonly property color tone: who === "you" ? "#D04167" : who === "oru" || who === "ibe"
                                  ? Theme.themes[who + (Theme.dark ? "Yami" : "")].accentFill : Theme.dark ? "#7A5A78" : "#846A71"

    width: 750 - 2 * Theme.spaceEdge
    height: asks ? (who ? 84 : 72) + lines * line : 264

    Rectangle {
        visible: message.from > 0 && !message.film
        x: Math.max(250, Math.min(480, message.from)) - width / 2
        y: -17
        width: 42
        height: 42
        rotation: 45
        radius: 9
        color: Theme.card
        Behavior on x { NumberAnimation { duration: Theme.motionSlide; easing.type: Easing.OutCubic } }
    }
    Card {
        objectName: "messageWindow"
        visible: !message.film
        anchors.fill: parent
        radius: 52
        raised: true
        color: Theme.card
    }
    Label {
        objectName: "messageText"
        x: 44
        y: message.who ? (message.asks ? 50 : Math.max(46, (message.height - height + 16) / 2)) : (message.height - height) / 2
        width: message.room + 2
        height: message.lines * message.line
        text: message.words.substring(0, Math.round(message.typed * message.words.length))
        wrapMode: Text.Wrap
        lineHeight: message.line
        lineHeightMode: Text.FixedHeight
        font.pixelSize: message.small ? 31 : 35
        font.weight: Font.Bold
        color: message.film ? "white" : message.who ? Theme.ink : Theme.dark ? "#E3B9C9" : "#86626A"
        style: message.film ? Text.Raised : Text.Normal
        styleColor: "#90000000"
    }
    Rectangle {
        objectName: "namePlate"
        visible: message.name
        x: 34
        y: -30
        width: Math.max(136, plate.implicitWidth + 60)
        height: 62
        radius: 31
        color: message.tone
        border.width: 5
        border.color: message.film ? "white" : Theme.card

        Label {
            id: plate
            anchors.centerIn: parent
            text: message.name
            font.pixelSize: 29
            font.weight: Font.Black
            color: "white"
        }
    }
    // The page is over: a tap turns it. The mark of the auto mode stays as long as it is on.
    Sign {
        objectName: message.auto ? "AutoImage" : "PeriodImage"
        visible: !message.asks && (message.auto || (message.done && message.waits))
        x: parent.width - 66
        y: parent.height - 50
        width: 38
        sign: message.auto ? "auto" : "pet"
        white: message.film || Theme.dark
        SequentialAnimation on scale {
            loops: Animation.Infinite
            NumberAnimation { to: 1.2; duration: 420; easing.type: Easing.InOutSine }
            NumberAnimation { to: 1; duration: 420; easing.type: Easing.InOutSine }
        }
    }
}
