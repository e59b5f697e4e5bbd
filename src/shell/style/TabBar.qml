import QtQuick
import Velmina

// The five ways at the foot of the main screens.
Item {
    id: bar

    property int current: 0
    property var badges: [0, 0, 0, 0, 0]
    property real safeBottom: 0
    signal touched(int index) // at the tap
    signal chosen(int index)  // at the click

    readonly property var entries: [["home", "Common-TabHome-text"], ["story", "Common-TabStory-text"], ["chat", "Common-TabChat-text"],
                                    ["petcamera", "Common-TabPetCamera-text"], ["etc", "Common-TabEtc-text"]]

    width: 750
    height: Theme.spaceTabBar + safeBottom

    Card {
        anchors.fill: parent
        anchors.bottomMargin: -60
        radius: 48
        raised: true
    }
    Repeater {
        model: bar.entries

        Pressable {
            id: tab

            required property int index
            required property var modelData
            readonly property bool on: index === bar.current

            objectName: "tab_" + modelData[0]
            x: (bar.width - 720) / 2 + index * 144
            width: 144
            height: Theme.spaceTabBar
            onTapped: bar.touched(index)
            onClicked: bar.chosen(index)

            Art {
                anchors.horizontalCenter: parent.horizontalCenter
                y: tab.on ? -22 : 14
                width: tab.on ? 104 : 72
                height: width
                name: "UI/footer_" + tab.modelData[0] + "_" + Theme.boy + (Theme.dark ? "_y" : "") + (tab.on ? "_2" : "_1")
                Behavior on y { NumberAnimation { duration: Theme.motionSlide; easing.type: Easing.OutBack } }
                Behavior on width { NumberAnimation { duration: Theme.motionSlide; easing.type: Easing.OutBack } }
            }
            Label {
                anchors.horizontalCenter: parent.horizontalCenter
                y: 86
                text: Texts.get(tab.modelData[1])
                font.pixelSize: 22
                font.weight: tab.on ? Font.Black : Font.Bold
                color: tab.on ? Theme.inkAccent : Theme.inkSoft
            }
            Badge {
                x: 88
                y: tab.on ? -24 : 4
                rim: Theme.card
                count: bar.badges[tab.index] || 0
            }
        }
    }
}
