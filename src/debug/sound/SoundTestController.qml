import QtQuick
import Velmina

SoundTestController {
    id: test

    anchors.fill: parent

    InputShield { anchors.fill: parent }
    Rectangle { anchors.fill: parent; color: Theme.paper }
    CanvasSafeArea {
        TopBar { title: "サウンドテスト"; onBackTapped: test.Close() }
        ListView {
            id: sheets
            objectName: "dropdownCueSheet"
            x: 20
            y: 130
            width: 340
            height: parent.height - y
            clip: true
            spacing: 10
            model: test.cueSheets
            delegate: DebugChip {
                required property int index
                required property string modelData
                objectName: "sheet_" + index
                width: 330
                text: modelData
                on: index === sheets.currentIndex && test.cues.length
                onClicked: { sheets.currentIndex = index; test.ShowCueSheet(modelData); }
            }
        }
        ListView {
            objectName: "scrollrectResult"
            x: 380
            y: 130
            width: 350
            height: parent.height - y
            clip: true
            spacing: 10
            opacity: test.ready ? 1 : .4
            model: test.cues
            delegate: DebugChip {
                required property int index
                required property string modelData
                objectName: "cue_" + index
                width: 340
                text: modelData
                on: modelData === test.playing
                enabled: test.ready
                onClicked: test.PlayCue(modelData)
            }
        }
        Label {
            visible: !test.cueSheets.length || !test.cues.length
            x: 380
            y: 150
            width: 340
            wrapMode: Text.Wrap
            font.pixelSize: Theme.typeSmall
            color: Theme.inkSoft
            text: !test.cueSheets.length ? "まだ音のデータがありません。" : test.ready ? "左から選ぶと、\nここに並びます。" : "読み込み中…"
        }
    }
}
