import QtQuick
import Velmina

Item {
    id: page

    // How well words are read on a ground, from 1 to 21. Below 4.5 they are too pale.
    function contrast(ink, ground)
    {
        const light = colour => [colour.r, colour.g, colour.b].map(part => part <= .03928 ? part / 12.92 : Math.pow((part + .055) / 1.055, 2.4))
                                                              .reduce((sum, part, i) => sum + part * [.2126, .7152, .0722][i], 0)
        const both = [light(ink), light(ground)]
        return (Math.max(...both) + .05) / (Math.min(...both) + .05)
    }

    TopBar { title: "文字と色" }
    Art {
        x: 470
        y: 10
        width: 250
        height: 100
        name: Theme.dark ? "Title/logo_velmina_yami" : "Title/logo_velmina"
    }
    Column {
        x: 32
        y: 136
        spacing: 22
        Repeater {
            model: [["paper", "paperDeep", "card", "tint", "line", "inkSoft", "ink"], ["accent", "accentDeep", "mine", "his", "love", "gold", "mint"]]
            Row {
                id: line
                required property var modelData
                spacing: 14
                Repeater {
                    model: line.modelData
                    Column {
                        id: colour
                        required property string modelData
                        spacing: 6
                        Card {
                            width: 86
                            height: 86
                            radius: 30
                            color: Theme[colour.modelData]
                            flat: true
                            border.width: 3
                            border.color: Theme.line
                        }
                        Label {
                            width: 86
                            horizontalAlignment: Text.AlignHCenter
                            text: colour.modelData
                            font.pixelSize: 16
                            color: Theme.inkSoft
                        }
                    }
                }
            }
        }
    }
    Column {
        x: 32
        y: 420
        spacing: 10
        Repeater {
            model: [["display", "きみの声", Font.Black], ["title", "今日のひとこと", Font.Black], ["heading", "夏祭りの約束", Font.Black],
                    ["button", "タップしてはじめる", Font.Black], ["body", "帰り道、ちょっと寄り道しない？😊🍀", Font.Medium],
                    ["small", "あと2回ぶんのごはんがあります🐟", Font.Medium], ["tiny", "12月24日 7:42 既読", Font.Medium]]
            Row {
                id: sample
                required property var modelData
                spacing: 20
                Label {
                    width: 92
                    anchors.verticalCenter: parent.verticalCenter
                    text: sample.modelData[0]
                    font.pixelSize: 18
                    color: Theme.inkSoft
                }
                Label {
                    text: sample.modelData[1]
                    font.pixelSize: Theme["type" + sample.modelData[0][0].toUpperCase() + sample.modelData[0].slice(1)]
                    font.weight: sample.modelData[2]
                }
            }
        }
    }
    Grid {
        x: 34
        y: 900
        columns: 10
        columnSpacing: 25
        rowSpacing: 30
        Repeater {
            model: ["back", "close", "menu", "settings", "send", "stamp", "gift", "camera", "notice", "lock", "heart", "star", "trophy", "calendar",
                    "mission", "store", "album", "photo", "share", "save", "play", "pause", "skip", "auto", "log", "voice", "call", "place", "timer", "search"]
            Sign {
                required property string modelData
                sign: modelData
                width: 46
            }
        }
    }
    Card {
        x: 32
        y: 1130
        width: 686
        height: 160
        Label {
            anchors.centerIn: parent
            width: parent.width - 64
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
            text: "ひらがな・カタカナ・漢字・ABC123・♪\n薔薇、躑躅、𠮷野家、한국어も一行で☂️✨"
        }
    }
    Grid {
        x: 32
        y: 1316
        columns: 4
        spacing: 10
        Repeater {
            model: ["ink paperDeep", "inkSoft paperDeep", "inkAccent paperDeep", "inkMint paperDeep", "ink tint", "inkSoft tint", "inkAccent tint", "inkDanger tint",
                    "ink card", "inkSoft card", "inkAccent card", "inkSky card", "accentInk accentFill", "mineInk mine", "accentInk badge", "accentInk danger"]
            Rectangle {
                id: pair
                required property string modelData
                readonly property color ink: Theme[modelData.split(" ")[0]]
                width: 164
                height: 58
                radius: 18
                color: Theme[modelData.split(" ")[1]]
                Label {
                    anchors.centerIn: parent
                    horizontalAlignment: Text.AlignHCenter
                    text: pair.modelData.replace(" ", "\n") + " " + page.contrast(pair.ink, pair.color).toFixed(1)
                    font.pixelSize: 17
                    font.weight: Font.Bold
                    color: pair.ink
                }
            }
        }
    }
}
