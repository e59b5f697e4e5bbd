import QtQuick
import Velmina

// The room is veiled, and he stands behind the sheet and asks.
PetCameraDialog {
    id: dialog

    readonly property bool petOnly: heIsOut || heSleeps
    readonly property bool asksLove: dialogType.startsWith("LOVE")

    dialogUiView: view

    AnimatedView {
        id: view
        anchors.fill: parent
        showTime: Theme.motionDialogIn
        hideTime: Theme.motionDialogOut

        InputShield { anchors.fill: parent }
        CanvasSafeArea {
            id: area
            opacity: Math.min(1, view.visibility * 2)

            // Above the dialog: where no answer leads away, this does.
            SignButton { objectName: "doorBackButton"; x: 32; y: 78; width: 80; kind: "card"; sign: "back"; onClicked: dialog.PressBackButtonFromTimerDialog() }
            Repeater { // a glow, so that he stands out at night too
                model: 3
                Rectangle {
                    required property int index
                    x: 375 - width / 2
                    y: him.y + 250 - height / 2
                    width: 560 + index * 130
                    height: width
                    radius: width / 2
                    color: Theme.dark ? Theme.accent : "white"
                    opacity: Theme.dark ? .13 : .2
                }
            }
            Art { // he looks over the sheet, and leans aside while he waits
                id: him
                anchors.horizontalCenter: parent.horizontalCenter
                y: sheet.y - height + (dialog.petOnly ? 24 : 84) + (1 - view.motion) * 140
                width: dialog.petOnly ? 380 : Math.min(600, (sheet.y - 110) * .75)
                height: dialog.petOnly ? width : width * 4 / 3
                name: dialog.petOnly ? (Theme.ibe ? "2DPetImages/pet_01_01" : "2DPetImages/pet_00_01")
                    : "2DCharacterImages/character_" + Theme.boy + (Theme.dark ? "_y" : dialog.dialogType === "OK" ? "" : "_wave")
                transformOrigin: Item.Bottom
                SequentialAnimation on rotation {
                    loops: 4
                    NumberAnimation { to: 2; duration: 1500; easing.type: Easing.InOutSine }
                    NumberAnimation { to: -2; duration: 1500; easing.type: Easing.InOutSine }
                }
            }
            AwaySign {
                objectName: "awayAtTheDoor"
                visible: dialog.heIsOut
                anchors.horizontalCenter: parent.horizontalCenter
                y: him.y - 66
            }
            AwaySign {
                visible: dialog.heSleeps
                anchors.horizontalCenter: parent.horizontalCenter
                y: him.y - 66
                text: Texts.get("7-1-1PetCameraAsleep-text")
            }
            Card {
                id: sheet
                objectName: "petCameraDialog"
                x: 40
                y: area.height - height - 48
                width: 670
                height: texts.y + texts.implicitHeight + 48
                radius: Theme.radiusSheet
                raised: true
                scale: .9 + .1 * view.motion

                Column {
                    id: texts
                    x: 40
                    y: 40
                    width: parent.width - 80

                    Label {
                        objectName: "titleText"
                        anchors.horizontalCenter: parent.horizontalCenter
                        text: dialog.titleText
                        font.pixelSize: 25
                        font.weight: Font.Black
                        font.letterSpacing: 2
                        color: Theme.inkAccent
                    }
                    Label {
                        objectName: "subTitleText"
                        anchors.horizontalCenter: parent.horizontalCenter
                        text: dialog.subTitleText
                        font.pixelSize: 42
                        font.weight: Font.Black
                        bottomPadding: 14
                    }
                    Label {
                        objectName: "mainText"
                        width: parent.width
                        text: dialog.mainText
                        wrapMode: Text.Wrap
                        horizontalAlignment: Text.AlignHCenter
                        lineHeight: 1.14
                        font.pixelSize: 26
                        color: Theme.inkSoft
                    }
                    Item { width: 1; height: 22 }
                    Rectangle {
                        anchors.horizontalCenter: parent.horizontalCenter
                        width: limit.implicitWidth + 52
                        height: 52
                        radius: 26
                        color: Theme.tint
                        Label {
                            id: limit
                            objectName: "limitText"
                            anchors.centerIn: parent
                            text: dialog.limitText
                            font.pixelSize: 25
                            font.weight: Font.Black
                        }
                    }
                    Item { width: 1; height: 30 }
                    Row {
                        visible: dialog.dialogType === "SIMPLE"
                        anchors.horizontalCenter: parent.horizontalCenter
                        spacing: 20
                        SoftButton { objectName: "cancelButton"; width: 270; text: Texts.get("Common-CANCEL-text"); kind: "quiet"; se: Se.Cancel; onClicked: dialog.OnBtnPressed(Enums.CommonDialogButtonEnums.CancelButton) }
                        SoftButton { objectName: "okButton"; width: 270; text: Texts.get("7-1-1PetCameraLook-text"); se: Se.Ok; onClicked: dialog.OnBtnPressed(Enums.CommonDialogButtonEnums.OKButton) }
                    }
                    SoftButton {
                        objectName: "okBigButton"
                        visible: dialog.dialogType === "OK"
                        anchors.horizontalCenter: parent.horizontalCenter
                        width: 420
                        text: Texts.get("Common-OK-text")
                        se: Se.Oksoft
                        onClicked: dialog.OnBtnPressed(Enums.CommonDialogButtonEnums.OKButton)
                    }
                    Column {
                        visible: dialog.asksLove
                        width: parent.width
                        spacing: 22
                        SoftButton {
                            objectName: "adsButton"
                            visible: dialog.dialogType === "LOVEPOINTS"
                            width: parent.width
                            text: Texts.get("7-1-1PetCameraWatchFilm-text")
                            se: Se.Oksoft
                            onClicked: dialog.OnBtnPressed(Enums.CommonDialogButtonEnums.ADSButton)
                        }
                        Row {
                            spacing: 20
                            SoftButton {
                                objectName: "freeLovePointsButton"
                                width: 285
                                kind: "quiet"
                                icon: "UI/currency_free_love"
                                text: Texts.get("Common-FreeLove-text")
                                size: 27
                                enabled: dialog.freeLoveEnough
                                se: Se.Oksoft
                                onClicked: dialog.OnBtnPressed(Enums.CommonDialogButtonEnums.FreeLovePointsButton)
                            }
                            SoftButton {
                                objectName: "lovePointsButton"
                                width: 285
                                kind: "gold"
                                icon: "UI/currency_paid_love"
                                text: Texts.get("Common-PaidLove-text")
                                size: 27
                                se: Se.Oksoft
                                onClicked: dialog.OnBtnPressed(Enums.CommonDialogButtonEnums.LovePointsButton)
                            }
                        }
                    }
                    Item { visible: dialog.debugTools; width: 1; height: 20 }
                    SoftButton { objectName: "debugButton"; visible: dialog.debugTools; width: parent.width; height: 60; kind: "quiet"; text: "debug"; size: 22; onClicked: dialog.OnBtnPressed(Enums.CommonDialogButtonEnums.PetCameraDebugButton) }
                }
            }
        }
    }
}
