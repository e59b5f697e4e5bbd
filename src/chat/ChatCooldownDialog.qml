import QtQuick
import Velmina

// Nothing left to send: he waits with her. How long still, and the two ways to go on at once.
ChatCooldownDialog {
    id: dialog

    dialogUiView: view

    AnimatedView {
        id: view
        anchors.fill: parent
        showTime: 380

        InputShield { anchors.fill: parent }
        Paper { objectName: "dialogWhiteBG"; anchors.fill: parent; signs: true; opacity: Math.min(1, view.visibility * 2) }
        CanvasSafeArea {
            id: area
            opacity: Math.min(1, view.visibility * 2)

            Repeater {
                model: 3
                Rectangle {
                    required property int index
                    x: 375 - width / 2
                    y: him.y + him.height * .4 - height / 2
                    width: 560 + index * 130
                    height: width
                    radius: width / 2
                    color: Theme.accent
                    opacity: Theme.dark ? .12 : .06
                }
            }
            Art {
                id: him
                anchors.horizontalCenter: parent.horizontalCenter
                y: sheet.y - height + 84 + (1 - view.motion) * 140
                width: Math.min(560, (sheet.y - 20) * .75)
                height: width * 4 / 3
                name: "2DCharacterImages/character_" + Theme.boy + (Theme.dark ? "_y" : "")
                transformOrigin: Item.Bottom
                SequentialAnimation on rotation {
                    loops: 4
                    NumberAnimation { to: 2; duration: 1500; easing.type: Easing.InOutSine }
                    NumberAnimation { to: -2; duration: 1500; easing.type: Easing.InOutSine }
                }
            }
            Card {
                id: sheet
                objectName: "dialogView"
                x: 32
                y: area.height - height - 40
                width: 686
                height: foot.y + foot.height + 62
                radius: Theme.radiusSheet
                raised: true
                scale: .9 + .1 * view.motion

                Label { anchors.horizontalCenter: parent.horizontalCenter; y: 40; text: Texts.get("5-1-1ChatCoolDownTitle-text"); font.pixelSize: 40; font.weight: Font.Black }
                Rectangle {
                    x: 40
                    y: 108
                    width: 606
                    height: 128
                    radius: 40
                    color: Theme.tint
                    Sign { x: 34; y: 24; width: 38; sign: "timer" }
                    Label {
                        objectName: "minutesText"
                        x: 86
                        y: 24
                        width: 490
                        text: dialog.minutesText
                        font.pixelSize: 28
                        font.weight: Font.Black
                        fontSizeMode: Text.HorizontalFit
                    }
                    ProgressBar { objectName: "slider"; x: 34; y: 80; width: 538; value: dialog.fill }
                }
                Label {
                    objectName: "coolDownText"
                    x: 40
                    y: 260
                    width: 606
                    height: 172
                    text: Breaths.lay(Texts.get("5-1-1ChatCoolDownDialog-text"), 606 / 24)
                    wrapMode: Text.Wrap
                    horizontalAlignment: Text.AlignHCenter
                    lineHeight: 1.12
                    font.pixelSize: 24
                    fontSizeMode: Text.Fit
                    color: Theme.inkSoft
                }
                Column {
                    id: foot
                    x: 40
                    y: 452
                    spacing: 26
                    SoftButton {
                        objectName: "lookADSButton"
                        visible: dialog.offersAds
                        width: 606
                        height: 116
                        busy: Deal.busy
                        onClicked: dialog.LookADS()
                        Label {
                            objectName: "adsButtonText"
                            visible: !Deal.busy
                            anchors.centerIn: parent
                            anchors.verticalCenterOffset: 3
                            horizontalAlignment: Text.AlignHCenter
                            text: dialog.adsButtonText
                            lineHeight: .95
                            font.pixelSize: 28
                            font.weight: Font.Black
                            color: Theme.accentInk
                        }
                    }
                    SoftButton {
                        objectName: "buyTimeButton"
                        visible: dialog.offersLove
                        width: 606
                        kind: "gold"
                        icon: "UI/currency_paid_love"
                        text: Texts.get("5-1-1ChatPaidLoveButton-text")
                        size: 30
                        busy: Deal.busy
                        onClicked: dialog.BuyTime()
                    }
                }
                SignButton { objectName: "closeButton"; x: parent.width - 72; y: -24; width: 88; kind: "card"; sign: "close"; onClicked: dialog.Close() }
            }
        }
    }
}
