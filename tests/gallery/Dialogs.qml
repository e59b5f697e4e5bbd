import QtQuick
import Velmina

Item {
    TopBar { title: "ダイアログ" }
    Column {
        x: Theme.spaceEdge
        y: 128
        spacing: 16
        Repeater {
            model: [["message", "お知らせ"], ["confirm", "確認"], ["amount", "残高の前とあと"], ["items", "7つのアイコン"], ["toggle", "チェックつき"],
                    ["synopsis", "あらすじ"], ["loading", "待つあいだ"], ["long", "長い文章"]]
            ListRow {
                required property var modelData
                objectName: "dialog_" + modelData[0]
                title: modelData[1]
                onClicked: showcase.dialog(modelData[0])
            }
        }
        SoftButton {
            objectName: "toasts"
            width: 686
            text: "トーストを4つ"
            onClicked: showcase.toasts()
        }
    }
}
