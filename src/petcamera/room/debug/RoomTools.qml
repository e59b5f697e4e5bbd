import QtQuick
import Velmina

RoomTools {
    id: tools

    property string page // empty: closed
    property bool off: false // out of the picture
    property int who: Theme.ibe ? 2 : 1
    property bool fromHome: true
    property var chosen: []

    y: 260
    width: 750
    height: 900

    component Tool: Pressable {
        property alias text: label.text
        property bool on: false

        width: label.implicitWidth + 28
        height: 50
        Rectangle { anchors.fill: parent; radius: 12; color: parent.on ? "#E0FFD9A8" : "#D0FFFFFF" }
        Label { id: label; anchors.centerIn: parent; font.pixelSize: 22; color: "#333333" }
    }
    component Entry: TextInput {
        width: 110
        height: 50
        font.pixelSize: 24
        verticalAlignment: TextInput.AlignVCenter
        inputMethodHints: Qt.ImhDigitsOnly
        Rectangle { z: -1; anchors.fill: parent; radius: 8; color: "#E0FFFFFF" }
    }

    Flow {
        width: parent.width
        spacing: 8

        Repeater {
            model: tools.off ? [] : ["天気", "行動", "フレーム"]
            Tool {
                required property string modelData
                text: modelData
                on: tools.page === modelData
                onClicked: tools.page = on ? "" : modelData
            }
        }
        Tool { objectName: "debugMenuButton"; text: tools.off ? "出す" : "隠す"; onClicked: { tools.off = !tools.off; tools.page = ""; } }
    }
    Flow {
        y: 62
        width: parent.width
        spacing: 8
        visible: tools.page === "天気"

        Tool { text: "自動"; onClicked: tools.FollowTheDay() }
        Repeater {
            model: ["早朝へ", "朝へ", "昼へ", "夕方へ", "夜へ"]
            Tool {
                required property int index
                required property string modelData
                text: modelData
                onClicked: tools.ChangeTo(index)
            }
        }
        Tool { text: "ループ"; onClicked: tools.ChangeTenkiLoop() }
        Tool { text: "停止"; onClicked: tools.StopTenkiLoop() }
        Repeater {
            model: [["rain", "雨"], ["cloud", "くもり"], ["snow01", "小雪"], ["snow02", "雪"]]
            Tool {
                required property var modelData
                text: modelData[1]
                onClicked: on = tools.SwitchWeather(modelData[0])
            }
        }
        Repeater {
            model: [100, 50, 30, 20, 10, 5]
            Tool {
                required property int modelData
                text: "回転 " + modelData + "%"
                onClicked: tools.ChangeSpeed(modelData / 100)
            }
        }
    }
    Flow {
        y: 62
        width: parent.width
        spacing: 8
        visible: tools.page === "行動"

        Tool { text: "オル"; on: tools.who === 1; onClicked: { tools.who = 1; tools.chosen = []; } }
        Tool { text: "イベ"; on: tools.who === 2; onClicked: { tools.who = 2; tools.chosen = []; } }
        Tool {
            text: tools.fromHome ? "ホーム画面から遷移" : "チャット画面から遷移"
            onClicked: tools.fromHome = !tools.fromHome
        }
        Tool { text: "再生"; onClicked: tools.StartDebugMode(tools.who, tools.chosen, tools.fromHome) }
        Repeater {
            model: tools.page === "行動" ? tools.DemoSchedules(tools.who) : []
            Tool {
                required property string modelData
                text: modelData
                on: tools.chosen.includes(modelData)
                onClicked: tools.chosen = on ? tools.chosen.filter(name => name !== modelData) : tools.chosen.concat(modelData)
            }
        }
    }
    Flow {
        y: 62
        width: 480
        spacing: 8
        visible: tools.page === "フレーム"

        Label { text: "彼"; width: 60; font.pixelSize: 24 }
        Repeater { id: his; model: 6; Entry { } }
        Label { text: "ペット"; width: 60; font.pixelSize: 24 }
        Repeater { id: pets; model: 6; Entry { } }
        Tool {
            function typed(fields) { return Array.from({ length: 6 }, (_, i) => fields.itemAt(i).text); }
            text: "再生"
            onClicked: tools.StartDebug(typed(his), typed(pets))
        }
    }
}
