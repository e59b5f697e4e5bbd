import QtQuick
import Velmina

Item {
    TopBar { title: "ロード中" }
    Column {
        x: Theme.spaceEdge
        y: 128
        spacing: 16
        Repeater {
            model: [["FullScreen", "全画面"], ["Progress", "ダウンロード"], ["Tips", "ヒントつき"], ["IllBoy", "病み彼氏"], ["Icon", "通信中"]]
            ListRow {
                required property var modelData
                objectName: "loading" + modelData[0]
                title: modelData[1]
                onClicked: showcase.indicator(modelData[0])
            }
        }
    }
}
