import QtQuick
import Velmina

AppManager {
    id: app

    view: views
    footer: tabs
    device: device
    loginBonus: login
    notice: notices

    ViewController {
        id: views
        mainScreen: main
        footerPanelObject: footerPanel
        storyObject: story
        noticeObject: notice
        loginBonusObject: bonus
    }
    FooterController { id: tabs; onIcons: on.places; offIcons: off.places }
    DeviceController { id: device }
    LoginController { id: login; backdrop: bonusBackdrop; dialog: bonusDialog }
    NoticeController { id: notices; backdrop: notice; notice: notice; onPageChanged: page ? web.Load(page) : web.SetOpen(false) }
    LoadScene { id: scenes }
    BannerController { id: banners }

    component IconManager: Row { // the places of five signs
        id: icons
        property var places: children
        property string face
        spacing: 44
        Repeater {
            model: ["news", "gift", "store", "story", "chat"]
            Rectangle {
                required property string modelData
                objectName: icons.face + "_" + modelData
                width: 60
                height: 60
                radius: 20
                color: icons.face === "on" ? Theme.accent : Theme.line
            }
        }
    }

    DebugPage {
        title: "最初の試作"
        paper: main.visible
        onLeaves: app.Leave()

        Item {
            id: main
            objectName: "mainScreen"
            anchors.fill: parent
            Column {
                width: parent.width
                spacing: 18
                Label { text: device.GetSystemDate() }
                Label { text: "バナー " + banners.count + "/3" }
                IconManager { id: on; face: "on" }
                IconManager { id: off; face: "off" }
                DebugChip { text: "アイコンを消す"; onClicked: tabs.TurnIconsOff() }
                Flow {
                    width: parent.width
                    spacing: 12
                    DebugChip { text: "LoadScenes"; onClicked: { main.visible = false; scenes.LoadScenes(); } }
                    DebugChip { text: "DarkHeya"; onClicked: { main.visible = false; scenes.DarkHeya(); } }
                    DebugChip { text: "LightHeya"; onClicked: { main.visible = false; scenes.LightHeya(); } }
                    DebugChip { text: "LoadUserProfileScene"; onClicked: { main.visible = false; scenes.LoadUserProfileScene(); } }
                    DebugChip { text: "LoadPetCameraScenesSet"; onClicked: { main.visible = false; scenes.LoadPetCameraScenesSet(); } }
                    DebugChip { objectName: "noticeButton"; text: "お知らせ"; onClicked: { notice.visible = true; notices.ShowWebView(); } }
                }
                InfoPanelManager {
                    id: info
                    width: parent.width
                    height: 90
                    infoOBJ: infoCard
                    Card {
                        id: infoCard
                        anchors.fill: parent
                        Label { anchors.centerIn: parent; text: "モーションをまだ見ていません" }
                        TapHandler { onTapped: info.SetOff() }
                    }
                }
            }
        }
        Item {
            id: story
            objectName: "storyObject"
            anchors.fill: parent
            Label { anchors.centerIn: parent; text: "物語の一覧" }
        }
        Item {
            id: footerPanel
            width: parent.width
            height: 110
            y: parent.height - height
            Row {
                spacing: 10
                DebugChip { objectName: "tabMain"; text: "ホーム"; on: tabs.currentTab === 0; onClicked: tabs.ShowHome() }
                DebugChip { objectName: "tabStory"; text: "物語"; on: tabs.currentTab === 1; onClicked: tabs.ShowStory() }
                DebugChip { objectName: "tabChat"; text: "チャット"; on: tabs.currentTab === 2; onClicked: tabs.ShowChat() }
                DebugChip { objectName: "tabPetCamera"; text: "ペットカメラ"; on: tabs.currentTab === 3; onClicked: tabs.ShowPetCamera() }
            }
        }
        Item {
            id: bonus
            objectName: "loginBonusObject"
            visible: false
            anchors.fill: parent
            Rectangle { id: bonusBackdrop; anchors.fill: parent; color: Theme.scrim }
            Card {
                id: bonusDialog
                anchors.centerIn: parent
                width: 560
                height: 260
                Label { anchors.horizontalCenter: parent.horizontalCenter; y: 50; text: "ログインボーナス" }
                DebugChip { objectName: "bonusClose"; anchors.horizontalCenter: parent.horizontalCenter; y: 150; text: "閉じる"; onClicked: login.HideLoginBonusUIView() }
            }
        }
        Card {
            id: notice
            objectName: "noticeObject"
            visible: false
            anchors.fill: parent
            WebPage { id: web; anchors.fill: parent; anchors.bottomMargin: 90 }
            DebugChip { objectName: "noticeClose"; y: parent.height - 80; text: "閉じる"; onClicked: { notices.HideWebView(showToggle.checked); notices.HideNoticeUIView(); } }
            CheckBox { id: showToggle; objectName: "showToggle"; x: parent.width - width - 20; y: parent.height - 80; checked: true }
        }
    }
}
