import QtQuick
import Velmina

// Her answers look like what she writes to him.
Column {
    id: answers

    property var choices: []
    signal chosen(int index)

    spacing: 16
    enabled: false // who taps on through the pages answers nothing that she has not seen
    onChoicesChanged: enabled = false
    onVisibleChanged: enabled = false
    Timer {
        running: answers.visible && answers.choices.length > 0 && !answers.enabled
        interval: 700 + answers.choices.length * 90
        onTriggered: answers.enabled = true
    }

    Repeater {
        model: answers.choices
        Pressable {
            id: answer
            required property int index
            required property string modelData
            objectName: "choice_" + index
            width: 750 - 2 * Theme.spaceEdge
            height: 92
            se: Se.Okstrong
            onClicked: answers.chosen(index)
            Card {
                anchors.fill: parent
                radius: 46
                color: Theme.mine
                Label {
                    anchors.centerIn: parent
                    width: Math.min(implicitWidth, parent.width - 80)
                    text: answer.modelData
                    fontSizeMode: Text.HorizontalFit
                    font.pixelSize: 33
                    font.weight: Font.Black
                    color: Theme.mineInk
                }
            }
            transform: Translate { id: rise; y: 60 }
            opacity: 0
            SequentialAnimation {
                running: true
                PauseAnimation { duration: 120 + answer.index * 90 }
                ParallelAnimation {
                    NumberAnimation { target: answer; property: "opacity"; to: 1; duration: 200 }
                    NumberAnimation { target: rise; property: "y"; to: 0; duration: Theme.motionSlide; easing.type: Easing.OutBack }
                }
            }
        }
    }
}
