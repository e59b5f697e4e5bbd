import QtQuick
import Velmina

Item {
    Column {
        y: 136
        spacing: 14
        Bubble { text: Theme.dark ? "今日、駅で見かけたよ。" : Theme.ibe ? "おはよう。よく眠れた？" : "おはよ〜！ 起きてる？"; time: "7:38" }
        Bubble { text: Theme.dark ? "声、かけなかったけど。" : Theme.ibe ? "きみが好きそうな本を\n見つけたんだ。" : "見て見て、うちの子が\nまた変なところで寝てる笑"; time: "7:38"; face: false }
        Item {
            width: 750
            height: 214
            Art { x: 122; width: 210; height: 210; name: Theme.dark ? (Theme.ibe ? "2DStamps/stamp_02_06_08" : "2DStamps/stamp_01_02_08") : Theme.ibe ? "2DStamps/stamp_02_05_04" : "2DStamps/stamp_01_01_01" }
            Label { x: 340; y: 184; text: "7:39"; font.pixelSize: 20; color: Theme.inkSoft }
        }
        Bubble { mine: true; text: Theme.dark ? "えっ、どこにいたの？" : "おはよう！ 起きたよ☀️"; time: "7:41"; seen: "既読" }
        Bubble { mine: true; text: "帰りにいつものお店に寄って、それから海のほうまで歩いてみるのはどうかな？"; time: "7:41"; seen: "既読" }
        Bubble { text: "いいね。楽しみにしてる"; time: "7:42" }
    }
    Card {
        width: 750
        height: 210
        y: parent.height - 150
        radius: 44
        raised: true
        SignButton { x: 24; y: 26; width: 76; sign: "plus" }
        Field {
            x: 116
            y: 26
            width: 510
            height: 76
            placeholderText: "メッセージを入力"
        }
        SignButton { x: 644; y: 24; width: 82; kind: "main"; sign: "send" }
    }
    TopBar {
        title: Theme.ibe ? "イベ" : "オル"
        sheet: true
        SignButton { sign: "gift" }
        SignButton { sign: "menu" }
    }
}
