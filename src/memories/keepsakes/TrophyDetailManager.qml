import QtQuick
import Velmina

// One trophy or one secret. He shows up behind the certificate; on a secret he is the picture himself.
TrophyDetailManager {
    id: pager

    component Slide: Translate {
        x: pager.entered ? 0 : -1000
        Behavior on x { NumberAnimation { duration: 460; easing.type: Easing.OutBack; easing.overshoot: .7 } }
    }

    HisPlace {
        anchors.fill: parent
        size: (sheet.y - 110) * 1.9
        lift: -10 - area.y + size * .116
        opacity: pager.isSecret && !Theme.dark ? .0 : 1
    }
    Paper { anchors.fill: parent; signs: true; visible: pager.isSecret }
    Haze {}
    CanvasSafeArea {
        id: area

        TopBar { objectName: "screenTitleText"; title: pager.screenTitle; onBackTapped: pager.Back() }

        Card { // what is written about it
            id: writing
            x: 24
            y: sheet.y + sheet.height - 70
            width: 702
            height: area.height - y - 28
            radius: 48
            raised: true
            transform: Slide {}
            Column {
                x: 40; y: 96
                width: 622
                spacing: 10
                Label {
                    objectName: "trophyTitleText"
                    width: parent.width
                    horizontalAlignment: Text.AlignHCenter
                    text: pager.page.title
                    font.pixelSize: 38
                    font.weight: Font.Black
                    fontSizeMode: Text.HorizontalFit
                    minimumPixelSize: 24
                }
                Label {
                    objectName: "trophyDescriptionText"
                    width: parent.width
                    height: Math.min(implicitHeight, writing.height - 384)
                    fontSizeMode: Text.Fit
                    minimumPixelSize: 18
                    horizontalAlignment: Text.AlignHCenter
                    wrapMode: Text.Wrap
                    text: Breaths.lay(pager.page.content, width / font.pixelSize)
                    font.pixelSize: 25
                    lineHeight: 1.15
                    color: Theme.inkSoft
                }
            }
            Item {
                anchors.bottom: parent.bottom
                anchors.bottomMargin: 36
                width: parent.width
                height: 176
                Rectangle { objectName: "rewardGetObject"; visible: pager.page.reward; x: 40; width: 622; height: 68; radius: 34; color: Theme.tint }
                Art { objectName: "rewardGetImage"; visible: name; x: 54; y: 5; width: 58; height: 58; name: pager.page.rewardIcon }
                Label {
                    objectName: "rewardGetText"
                    x: pager.page.rewardIcon ? 120 : 68
                    width: 490 - x
                    height: 68
                    verticalAlignment: Text.AlignVCenter
                    text: pager.page.reward
                    font.pixelSize: 24
                    font.weight: Font.Black
                    fontSizeMode: Text.HorizontalFit
                    minimumPixelSize: 15
                }
                Label {
                    objectName: "unlockDateText"
                    anchors.right: parent.right
                    anchors.rightMargin: 64
                    height: 68
                    verticalAlignment: Text.AlignVCenter
                    text: pager.page.date
                    font.pixelSize: 22
                    color: Theme.inkSoft
                }
                SoftButton {
                    objectName: "imageSaveButton"
                    anchors.horizontalCenter: parent.horizontalCenter
                    y: 86
                    width: 470
                    height: 88
                    sign: "save"
                    text: Texts.get(pager.isSecret ? "10-3-2Save-text" : "10-4-2Save-text")
                    busy: pager.saving
                    size: 29
                    onClicked: pager.SaveToGallery(sheet)
                }
            }
        }
        Item {
            x: sheet.x
            y: sheet.y
            width: sheet.width
            height: sheet.height
            transform: Slide {}
            SoftShadow { radius: 34; raised: true }
        }
        Item { // what is saved
            id: sheet
            readonly property bool card: pager.page.secretText
            readonly property real ratio: !pager.isSecret ? .8 : card ? .75 : 9 / 16
            anchors.horizontalCenter: parent.horizontalCenter
            y: pager.isSecret ? 130 : Math.min(520, area.height * .32)
            height: Math.min(pager.isSecret ? 940 : 740, area.height - y - (pager.isSecret ? 562 : 404))
            width: height * ratio
            transform: Slide {}
            Art {
                objectName: "itemImage"
                anchors.fill: parent
                visible: !pager.isSecret
                name: "2DTrophyImages/Trophy_format-crunch"
            }
            Pic { anchors.fill: parent; visible: pager.isSecret; radius: 30; name: pager.isSecret ? pager.page.picture : "" }
            Art {
                objectName: "itemSubImage"
                visible: !pager.isSecret
                anchors.horizontalCenter: parent.horizontalCenter
                y: parent.height * .413 - height / 2
                width: parent.width * .5
                height: width
                name: pager.isSecret ? "" : pager.page.picture
            }
            Label {
                objectName: pager.isSecret ? "itemSecretText" : "itemSubText"
                visible: !pager.isSecret || sheet.card
                x: parent.width * .15
                y: parent.height * (pager.isSecret ? .255 : .75)
                width: parent.width * .7
                height: parent.height * (pager.isSecret ? .19 : .155)
                horizontalAlignment: Text.AlignHCenter
                verticalAlignment: Text.AlignVCenter
                wrapMode: Text.Wrap
                fontSizeMode: Text.Fit
                minimumPixelSize: 14
                text: pager.isSecret ? pager.page.secretText : Breaths.lay(pager.page.content, 11)
                font.pixelSize: sheet.height * (pager.isSecret ? .052 : .045)
                font.weight: Font.Black
                color: !pager.isSecret ? Theme.outline : Theme.ibe ? "#44659E" : "#CF5943"
            }
        }
        SignButton {
            objectName: "leftArrowButton"
            visible: pager.index > 0
            x: 14
            y: sheet.y + sheet.height / 2 - 44
            width: 88
            kind: "card"
            sign: "back"
            onClicked: pager.Turn(-1)
        }
        SignButton {
            objectName: "rightArrowButton"
            visible: pager.index < pager.count - 1
            x: 648
            y: sheet.y + sheet.height / 2 - 44
            width: 88
            kind: "card"
            sign: "forward"
            onClicked: pager.Turn(1)
        }
    }
}
