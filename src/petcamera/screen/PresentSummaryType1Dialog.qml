import QtQuick
import Velmina

// The pet has eaten: it sits on the edge of the sheet, so pleased that the hearts fly.
PresentSummaryType1Dialog {
    id: dialog

    dialogUiView: view

    AnimatedView {
        id: view
        anchors.fill: parent
        showTime: Theme.motionDialogIn
        hideTime: Theme.motionDialogOut

        InputShield { anchors.fill: parent }
        Rectangle {
            anchors.fill: parent
            color: Theme.scrim
            opacity: view.visibility * .62
        }
        CanvasSafeArea {
            opacity: Math.min(1, view.visibility * 2)

            Art {
                anchors.horizontalCenter: parent.horizontalCenter
                y: panel.y - 250
                width: 560
                height: 560
                opacity: .8
                name: "UI/gift_rays"
                NumberAnimation on rotation { from: 0; to: 40; duration: 9000 }
            }
            DialogPanel {
                id: panel
                objectName: "presentSummaryType1Dialog"
                x: 40
                width: 670
                y: parent.height - height - 56
                scale: .85 + .15 * view.motion
                buttons: SoftButton { objectName: "okButton"; width: 330; text: "OK"; se: Se.Ok; onClicked: dialog.PressOk() }

                Item { width: 1; height: 44 }
                Label {
                    objectName: "itemText"
                    width: parent.width
                    horizontalAlignment: Text.AlignHCenter
                    text: dialog.itemText
                    wrapMode: Text.Wrap
                    font.pixelSize: 36
                    font.weight: Font.Black
                }
                Rectangle {
                    anchors.horizontalCenter: parent.horizontalCenter
                    width: mood.implicitWidth + 60
                    height: 60
                    radius: 30
                    color: Theme.tint
                    Label {
                        id: mood
                        objectName: "moodText"
                        anchors.centerIn: parent
                        text: dialog.moodText
                        font.pixelSize: 28
                        font.weight: Font.Black
                        color: Theme.inkAccent
                    }
                }
            }
            Repeater { // up from the bowl, and gone
                model: dialog.veryHappy ? 7 : 3
                Art {
                    id: heart
                    required property int index
                    readonly property real way: (view.motion - .2) * (1.1 - index % 3 * .18)
                    x: 375 + (index - 3) * 92 - width / 2
                    y: panel.y - 30 - 200 * way * (.5 + Math.abs(index - 3) * .2)
                    width: 34 + index % 3 * 14
                    height: width
                    rotation: (index - 3) * 9
                    name: "UI/ui_love_001"
                    SequentialAnimation on opacity {
                        loops: 4
                        NumberAnimation { to: 1; duration: 500 + heart.index * 90 }
                        NumberAnimation { to: .35; duration: 900 }
                    }
                }
            }
            Art {
                objectName: "targetImage"
                anchors.horizontalCenter: parent.horizontalCenter
                y: panel.y - 258
                width: 360
                height: 360
                scale: view.motion
                transformOrigin: Item.Bottom
                name: dialog.targetImage
            }
        }
    }
}
