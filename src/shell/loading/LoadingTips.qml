import QtQuick
import Velmina

LoadingScreenMain {
    id: screen

    loadingScreenType: Enums.LoadingScreenType.Tips

    LoadingScreenTips {
        id: tips
        anchors.fill: parent

        TapHandler {
            objectName: "backgroundAsButton"
            onTapped: tips.RandomTips()
        }
        Card {
            objectName: "tipCard"
            visible: tips.tipContent
            anchors.horizontalCenter: parent.horizontalCenter
            y: screen.height / 2 - 596
            width: 650
            height: 580
            radius: Theme.radiusSheet
            raised: true

            Rectangle {
                width: parent.width
                height: 272
                radius: Theme.radiusSheet
                color: Theme.tint
                Rectangle {
                    anchors.bottom: parent.bottom
                    width: parent.width
                    height: Theme.radiusSheet
                    color: Theme.tint
                }
                Art { // as long as he has no picture for it
                    anchors.centerIn: parent
                    visible: !tips.animationSprites.length
                    width: 200
                    height: 200
                    name: "2DPetImages/pet_00_01"
                }
                Flipbook {
                    anchors.centerIn: parent
                    width: 320
                    height: 240
                    names: tips.animationSprites
                    current: tips.tipAnimatonImage
                }
            }
            Label {
                objectName: "tipHeading"
                x: 40
                y: 298
                width: parent.width - 80
                text: tips.tipHeading
                wrapMode: Text.Wrap
                horizontalAlignment: Text.AlignHCenter
                font.pixelSize: Theme.typeHeading
                font.weight: Font.Black
                color: Theme.inkAccent
            }
            Label {
                x: 44
                y: 362
                width: parent.width - 88
                height: 180
                text: Breaths.lay(tips.tipContent, width / font.pixelSize)
                wrapMode: Text.Wrap
                horizontalAlignment: Text.AlignHCenter
                verticalAlignment: Text.AlignVCenter
                fontSizeMode: Text.Fit
                minimumPixelSize: Theme.typeTiny
                lineHeight: 1.1
            }
        }
    }
}
