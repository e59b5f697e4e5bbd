import QtQuick
import Velmina

// What was said, as they would have written it: his words left, hers right, her thoughts between. He stays in sight.
Item {
    id: page

    property var lines: [] // who, name, text, voice
    property bool shown: false
    signal closed
    signal listened(string who, string voice)

    visible: slide.y < sheet.height
    onShownChanged: {
        if (!shown) return
        list.model = lines
        list.positionViewAtEnd()
        settle.start()
    }
    Timer { id: settle; interval: 40; onTriggered: list.positionViewAtEnd() } // the rows know their heights by then

    MouseArea {
        anchors.fill: parent
        enabled: page.shown
        onClicked: page.closed()
    }
    Card {
        id: sheet
        objectName: "backlog"
        x: (page.width - width) / 2
        y: page.height * .43
        width: page.width
        height: page.height - y + 60
        radius: Theme.radiusSheet
        raised: true
        color: Theme.paper
        transform: Translate {
            id: slide
            y: page.shown ? 0 : sheet.height
            Behavior on y { NumberAnimation { duration: Theme.motionSlide; easing.type: Easing.OutCubic } }
        }

        MouseArea { anchors.fill: parent }
        ListView {
            id: list
            objectName: "logList"
            x: (parent.width - width) / 2
            y: 12
            width: 750
            height: parent.height - 72
            topMargin: 24
            footer: Item { width: 1; height: 130 }
            spacing: 18
            clip: true
            cacheBuffer: 1200
            delegate: Item {
                id: line
                required property var modelData
                readonly property string who: modelData.who
                readonly property bool mine: who === "you"
                readonly property bool his: who === "oru" || who === "ibe"
                readonly property bool named: who && !mine && !his
                width: 750
                height: body.y + body.height

                Art {
                    visible: line.his
                    x: 24
                    width: 76
                    height: 76
                    name: line.his ? "2DBoyfriendIcons/" + (line.who === "ibe" ? "02" : "01") + (Theme.dark ? "_y" : "") : ""
                }
                Label {
                    visible: line.named
                    x: 124
                    text: line.modelData.name
                    font.pixelSize: 21
                    font.weight: Font.Bold
                    color: Theme.inkSoft
                }
                Rectangle {
                    id: body
                    x: line.mine ? 750 - width - 28 : line.who ? 112 : 75
                    y: line.named ? 32 : 0
                    width: line.who ? words.contentWidth + 56 : 600
                    height: words.implicitHeight + (line.who ? 36 : 8)
                    radius: 34
                    color: line.mine ? Theme.mine : line.who ? Theme.his : "transparent"
                    Pressable { // he says it again
                        objectName: "listen_" + line.modelData.voice
                        visible: line.modelData.voice
                        x: parent.width + 4
                        anchors.verticalCenter: parent.verticalCenter
                        width: 72
                        height: 72
                        se: Se.None
                        onClicked: page.listened(line.who, line.modelData.voice)
                        Sign { anchors.centerIn: parent; sign: "sound"; width: 36; opacity: .7 }
                    }
                    Label {
                        id: words
                        x: line.who ? 28 : 0
                        anchors.verticalCenter: parent.verticalCenter
                        width: line.who ? 500 : 600
                        horizontalAlignment: line.who ? Text.AlignLeft : Text.AlignHCenter
                        text: Breaths.lay(line.modelData.text, width / font.pixelSize)
                        wrapMode: Text.Wrap
                        font.pixelSize: line.who ? 29 : 25
                        font.weight: Font.Bold
                        color: line.mine ? Theme.mineInk : line.who ? Theme.hisInk : Theme.inkSoft
                    }
                }
            }
        }
        Rectangle {
            x: 40
            y: 12
            width: parent.width - 80
            height: 40
            gradient: Gradient {
                GradientStop { position: 0; color: Theme.paper }
                GradientStop { position: 1; color: Qt.alpha(Theme.paper, 0) }
            }
        }
        Rectangle {
            y: parent.height - 60 - height
            width: parent.width
            height: 170
            gradient: Gradient {
                GradientStop { position: 0; color: Qt.alpha(Theme.paper, 0) }
                GradientStop { position: .5; color: Theme.paper }
            }
            SoftButton {
                objectName: "backButton"
                anchors.horizontalCenter: parent.horizontalCenter
                y: 48
                width: 330
                kind: "quiet"
                text: Texts.get("Common-CLOSE-text")
                onClicked: page.closed()
            }
        }
    }
}
