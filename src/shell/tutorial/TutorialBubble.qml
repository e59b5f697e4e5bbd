import QtQuick
import Velmina

// His pet explains: one bubble at a time. One that a tap closes nods at her with a small arrow.
Pressable {
    id: bubble

    property int posY: 500 // above the foot of the screen, its middle; negative in the top layer, where it hangs below the head
    property string dialogText
    property bool as_button: false
    property real shown
    NumberAnimation on shown { to: 1; duration: 360; easing.type: Easing.OutBack }

    objectName: "tutorialDialog"
    x: 32
    y: posY < 0 ? -posY - 74 : parent.height - posY - height / 2
    width: 686
    height: Math.max(150, words.implicitHeight + 64)
    enabled: as_button
    opacity: Math.min(1, shown * 2)
    transform: Scale { origin.x: 90; origin.y: bubble.height; xScale: .7 + .3 * bubble.shown; yScale: .7 + .3 * bubble.shown }

    Card {
        anchors.fill: parent
        radius: 44
        raised: true
        Label {
            id: words
            x: 164
            width: parent.width - x - (bubble.as_button ? 56 : 30)
            anchors.verticalCenter: parent.verticalCenter
            text: Breaths.lay(bubble.dialogText, width / font.pixelSize - .1, true)
            wrapMode: Text.Wrap
            lineHeight: 1.18
            font.pixelSize: 26
            font.weight: Font.Bold
        }
        Sign {
            visible: bubble.as_button
            x: parent.width - 56
            width: 36
            sign: "down"
            SequentialAnimation on y {
                loops: Animation.Infinite
                NumberAnimation { from: bubble.height - 62; to: bubble.height - 52; duration: 420; easing.type: Easing.InOutSine }
                NumberAnimation { to: bubble.height - 62; duration: 420; easing.type: Easing.InOutSine }
            }
        }
    }
    Art { // leans out of the bubble
        x: -28
        y: parent.height - height + 10
        width: 212
        height: 212
        name: "2DPetImages/pet_0" + (Theme.ibe ? 1 : 0) + "_01"
    }
}
