import QtQuick
import Velmina

Item {
    id: page

    property int tab: 0
    property int segment: 1

    TopBar {
        title: "部品"
        Coin { art: "currency_free_love"; amount: "480" }
        Coin { art: "currency_paid_love"; amount: "9999+"; plus: true; width: 176 }
    }
    Column {
        x: Theme.spaceEdge
        y: 128
        spacing: 24

        Row {
            spacing: 19
            SoftButton { width: 216; text: "贈る" }
            SoftButton {
                id: pays
                objectName: "pays"
                width: 216
                text: "120"
                icon: "UI/currency_paid_love"
                kind: "gold"
                busy: server.running
                onClicked: server.start()
                Timer { id: server; interval: 3000 }
            }
            SoftButton { width: 216; text: "やめる"; kind: "quiet" }
        }
        Segments {
            names: ["デイリー", "イベント", "達成済み"]
            current: page.segment
            badges: [0, 0, 5]
            onChosen: index => page.segment = index
        }
        ListRow { art: "UI/toast_icon_birthday"; title: "付き合って半年になりました"; text: "記念日"; fresh: true }
        ListRow { sign: "settings"; title: "音の設定"; value: "80%" }
        ListRow {
            sign: "notice"
            title: "お知らせを受け取る"
            arrow: false
            Switch { objectName: "switch"; checked: true }
        }
        Row {
            spacing: 20
            Field { objectName: "field"; width: 420; placeholderText: "きみの名前" }
            Field { width: 246; text: "ひなた"; wrong: true }
        }
        Row {
            spacing: 40
            CheckBox { objectName: "check"; text: "次回から表示しない"; checked: true }
            CheckBox { text: "同意する" }
            Switch { anchors.verticalCenter: parent.verticalCenter }
        }
        Row {
            spacing: 28
            ProgressBar { anchors.verticalCenter: parent.verticalCenter; width: 270; value: .68; fill: Theme.gold }
            Slider { objectName: "slider"; width: 300; value: .4 }
            Dots { anchors.verticalCenter: parent.verticalCenter; count: 3; current: 1 }
        }
        Row {
            spacing: 18
            SignButton { sign: "gift"; kind: "card" }
            SignButton { sign: "menu"; kind: "card" }
            SignButton { sign: "send"; kind: "main" }
            RoundButton { art: "2DStoreMerchandiseIcons/item_030"; label: "お知らせ"; fresh: true }
            RoundButton { art: "2DTrophyThumbnails/trophy_thum_01"; label: "ミッション"; count: 3 }
            RoundButton { art: "2DStoreMerchandiseIcons/reward_001"; label: "プレゼント"; count: 120 }
        }
    }
    TabBar {
        y: parent.height - height
        current: page.tab
        badges: [0, 2, 3, 0, 0]
        onChosen: index => page.tab = index
    }
}
