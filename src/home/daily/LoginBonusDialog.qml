import QtQuick
import Velmina

// He hands her today's present over the card of days, then the stamp comes down. An event brings its banner instead of him.
LoginBonusDialog {
    id: dialog

    readonly property var today: days[todayNum - 1] ?? {}

    dialogUiView: view

    AnimatedView {
        id: view
        objectName: "dialogView"
        anchors.fill: parent
        showOnEnable: false
        showTime: 420
        hideTime: 220

        Rectangle { objectName: "backImageView"; anchors.fill: parent; color: Theme.paper; opacity: dialog.onGround ? 0 : view.visibility }
        AnimatedButton {
            objectName: dialog.stands ? "closeImageButton" : "AnimationSkip"
            anchors.fill: parent
            se: dialog.stands ? Se.Ok : Se.None
            clickTime: dialog.stands ? 60 : 0
            onClicked: dialog.stands ? dialog.Close() : dialog.Skip()
        }
        CanvasSafeArea {
            id: area

            readonly property real above: dialog.event ? 230 : Math.min(560, height - panel.height - 90)
            readonly property real rise: 1 - view.motion

            opacity: Math.min(1, view.visibility * 2.2)

            Art {
                visible: !dialog.event
                x: 375 - width / 2
                y: panel.y - height + 34 + area.rise * 160
                width: (area.above + 34) / 700 * 480
                height: area.above + 34
                name: "2DCharacterImages/character_" + Theme.boy + (Theme.dark ? "_y" : "_gift")
            }
            Repeater { // at night he holds it out as well
                model: Theme.dark && !dialog.event ? ["gift_box", "gift_lid"] : 0
                Art {
                    required property string modelData
                    x: 255
                    y: panel.y - 196 + area.rise * 160
                    width: 240
                    height: 240
                    name: "UI/" + modelData
                }
            }
            Pic {
                objectName: "bannerImage"
                visible: dialog.event
                x: 32
                y: panel.y - 204
                width: 686
                height: 238
                radius: Theme.radiusSheet
                name: dialog.banner
            }
            Card {
                id: panel
                x: 32
                y: (area.height - height + area.above) / 2 + area.rise * 200
                width: 686
                height: 734
                radius: Theme.radiusSheet
                raised: true

                Art { x: 30; y: 30; width: 138; height: 138; name: "UI/gift_item_plate_005" }
                Art { objectName: "todayImage"; x: 52; y: 50; width: 94; height: 94; name: dialog.today.icon ?? "" }
                Badge { x: 124; y: 20; rim: Theme.card; cap: 9999; count: dialog.today.count ?? 0 }
                Label { x: 192; y: 54; text: Texts.get("2-2-1LoginBonusToday-text"); font.pixelSize: 24; font.weight: Font.Black; color: Theme.inkAccent }
                Label {
                    objectName: "getLog"
                    x: 192
                    y: 90
                    width: 460
                    height: 86
                    text: Breaths.lay(dialog.getLog, 17)
                    wrapMode: Text.Wrap
                    font.pixelSize: 27
                    font.weight: Font.Black
                    fontSizeMode: Text.Fit
                    minimumPixelSize: 20
                }
                Column {
                    objectName: "loginBonusItemPanel"
                    anchors.horizontalCenter: parent.horizontalCenter
                    y: 200
                    spacing: 14
                    Repeater {
                        model: 2
                        Row {
                            id: week
                            required property int index
                            readonly property int half: Math.ceil(dialog.days.length / 2)
                            z: dialog.todayNum > half === index > 0 ? 1 : 0 // its stamp comes from above the other
                            anchors.horizontalCenter: parent?.horizontalCenter
                            spacing: 10
                            Repeater {
                                model: week.index ? dialog.days.slice(week.half) : dialog.days.slice(0, week.half)
                                LoginBonusItem {
                                    required property var modelData
                                    row: modelData
                                    z: today ? 1 : 0
                                    stamped: dialog.stamped
                                    stands: dialog.stands
                                }
                            }
                        }
                    }
                }
                Label {
                    objectName: "period"
                    anchors.horizontalCenter: parent.horizontalCenter
                    y: 522
                    text: dialog.period
                    font.pixelSize: 22
                    color: Theme.inkSoft
                }
                SoftButton {
                    objectName: "closeButton"
                    anchors.horizontalCenter: parent.horizontalCenter
                    y: 588
                    width: 330
                    text: Texts.get("Common-CLOSE-text")
                    enabled: dialog.stands
                    se: Se.Ok
                    onClicked: dialog.Close()
                }
            }
        }
    }
}
