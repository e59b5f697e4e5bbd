import QtQuick
import Velmina

Item {
    TopBar { title: "ダイアログ" }
    Column {
        x: Theme.spaceEdge
        y: 128
        spacing: 12
        Repeater {
            model: [["message", "お知らせ"], ["short", "ひとこと"], ["box", "準備中"], ["confirm", "確認"], ["great", "大事な質問"], ["amount", "残高の前とあと"],
                    ["him", "彼から"], ["items", "7つのアイコン"], ["toggle", "チェックつき"], ["synopsis", "あらすじ"], ["loading", "待つあいだ"],
                    ["long", "長い文章"], ["colours", "色つきの文字"]]
            ListRow {
                required property var modelData
                objectName: "dialog_" + modelData[0]
                height: 76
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
