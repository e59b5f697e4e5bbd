import QtQuick
import Velmina

// How loud he is, and how she takes him along to a new phone.
AppConfigScreen {
    id: config

    component Volume: Item {
        id: volume
        property string art
        property alias text: words.text
        property real value
        property string slider
        signal moved(real value)
        signal released
        width: 686
        height: 92
        Art { x: 28; anchors.verticalCenter: parent.verticalCenter; width: 68; height: 68; name: volume.art }
        Label { id: words; x: 116; anchors.verticalCenter: parent.verticalCenter; font.pixelSize: 27; font.weight: Font.Bold }
        Slider {
            id: slider
            objectName: volume.slider
            x: 286
            anchors.verticalCenter: parent.verticalCenter
            width: 372
            to: 100
            stepSize: 1
            snapMode: Slider.SnapAlways
            Binding on value { value: volume.value } // her finger leaves it in place
            onMoved: volume.moved(value)
            onReleased: volume.released()
        }
    }
    component Quiet: Pressable {
        property alias sign: mark.sign
        property alias text: label.text
        width: 333
        height: 88
        Card { anchors.fill: parent; radius: 36 }
        Sign { id: mark; x: 26; anchors.verticalCenter: parent.verticalCenter; width: 34 }
        Label {
            id: label
            x: 72
            width: parent.width - 88
            anchors.verticalCenter: parent.verticalCenter
            font.pixelSize: 25
            font.weight: Font.Bold
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 18
        }
    }

    Paper { anchors.fill: parent; signs: true }
    CanvasSafeArea {
        id: area
        readonly property real his: Math.max(404, Math.min(560, height - 1180)) // where the desk begins

        Flickable {
            id: page
            anchors.fill: parent
            contentHeight: all.height + 190
            Item {
                width: 750
                height: 470
                Art { // he listens along
                    x: 724 - width
                    y: area.his - height * .68
                    width: Math.min(430, (area.his - 84) * 1.07)
                    height: width * 4 / 3
                    name: "2DCharacterImages/character_" + Theme.boy + (Theme.dark ? "_y" : "_wave")
                }
                Label {
                    objectName: "descriptionText"
                    x: 36
                    y: area.his - 232
                    text: Breaths.lay(Texts.get("11-5-1Description-text"), 12)
                    font.pixelSize: 23
                    font.weight: Font.Bold
                    lineHeight: 1.24
                }
            }
            Column {
                id: all
                x: 32
                topPadding: area.his
                spacing: 20

                Card { // the mixing desk
                    width: 686
                    height: 404
                    radius: 48
                    raised: true
                    Item {
                        width: 686
                        height: 100
                        Art { x: 28; y: 20; width: 68; height: 68; name: "2DStoreMerchandiseIcons/item_019" }
                        Label { x: 116; y: 34; text: Texts.get("11-5-1BGMPlayback-text"); font.pixelSize: 27; font.weight: Font.Bold }
                        Switch {
                            objectName: "isBgmOn"
                            x: 550
                            y: 22
                            checked: config.isBgmOn
                            onToggled: config.SoundValueChanged(checked ? 1 : 0, AppConfigScreen.IS_BGM_ON)
                        }
                    }
                    Rectangle { x: 28; y: 104; width: 630; height: 3; color: Theme.line }
                    Volume {
                        y: 114
                        slider: "volBgm"
                        art: "2DStoreMerchandiseIcons/item_028"
                        text: Texts.get("11-5-1BGMVolume-text")
                        value: config.volBgm
                        onMoved: value => config.SoundValueChanged(value, AppConfigScreen.BGM_VOL)
                    }
                    Volume {
                        y: 206
                        slider: "volSe"
                        art: "2DStoreMerchandiseIcons/gift_stamp"
                        text: Texts.get("11-5-1SEVolume-text")
                        value: config.volSe
                        onMoved: value => config.SoundValueChanged(value, AppConfigScreen.SE_VOL)
                        onReleased: config.PlaySeSample()
                    }
                    Volume {
                        y: 298
                        slider: "volVoice"
                        art: "2DBoyfriendIcons/" + Theme.boy + (Theme.dark ? "_y" : "")
                        text: Texts.get("11-5-1VoiceVolume-text")
                        value: config.volVoice
                        onMoved: value => config.SoundValueChanged(value, AppConfigScreen.VOICE_VOL)
                        onReleased: config.PlayVoiceSample()
                    }
                }
                Card {
                    width: 686
                    height: 104
                    radius: 44
                    Art { x: 28; y: 18; width: 68; height: 68; name: "2DStoreMerchandiseIcons/item_030" }
                    Label { x: 116; anchors.verticalCenter: parent.verticalCenter; text: Texts.get("11-5-1PushNotification-text"); font.pixelSize: 27; font.weight: Font.Bold }
                    Switch {
                        objectName: "isPushNotificationOn"
                        x: 550
                        y: 22
                        checked: config.isPushNotificationOn
                        onToggled: config.SetPushNotification(checked)
                    }
                }
                Card { // the label on the moving box
                    width: 686
                    height: 282
                    radius: 44
                    color: Qt.tint(Theme.card, Qt.alpha(Theme.gold, Theme.dark ? .08 : .24))
                    Art { x: 524; y: -14; width: 150; height: 150; name: "2DPetImages/pet_0" + (Theme.ibe ? 1 : 0) + "_box" }
                    Label {
                        objectName: "takeoverIDHeadingText"
                        x: 32
                        y: 24
                        text: Texts.get("11-5-1TakeoverID-text")
                        font.pixelSize: 23
                        font.weight: Font.Bold
                        color: Theme.inkSoft
                    }
                    Label {
                        objectName: "takeoverID"
                        x: 32
                        y: 56
                        width: 392
                        text: config.takeoverID
                        font.pixelSize: 46
                        font.weight: Font.Black
                        fontSizeMode: Text.HorizontalFit
                        minimumPixelSize: 22
                    }
                    SignButton { objectName: "takeoverIDCopy"; x: 436; y: 48; width: 76; kind: "card"; sign: "copy"; onClicked: config.CopyIDToClipboard() }
                    Label {
                        objectName: "passwordHeadingText"
                        x: 32
                        y: 132
                        text: Texts.get("11-5-1Password-text")
                        font.pixelSize: 23
                        font.weight: Font.Bold
                        color: Theme.inkSoft
                    }
                    Field {
                        id: inputPassword
                        objectName: "inputPassword"
                        x: 28
                        y: 168
                        width: 400
                        text: config.password
                        echoMode: TextInput.Password
                        inputMethodHints: Qt.ImhSensitiveData | Qt.ImhNoPredictiveText
                        maximumLength: 8
                        placeholderText: Texts.get("11-5-1NoPassword-text")
                        onActiveFocusChanged: if (activeFocus) config.SelectField()
                    }
                    SoftButton {
                        objectName: "passwordSetting"
                        x: 446
                        y: 172
                        width: 212
                        height: 76
                        size: 27
                        kind: "quiet"
                        text: Texts.get("11-5-1PasswordButton-text")
                        onClicked: config.PasswordSetting(inputPassword.text)
                    }
                }
                Row {
                    spacing: 20
                    Quiet { objectName: "gpsSetting"; sign: "place"; text: Texts.get("11-5-1DeviceSettingsButton-text"); onClicked: config.ShouOSSetting() }
                    Quiet { objectName: "ressetSettings"; sign: "refresh"; text: Texts.get("11-5-1ResetButton-text"); onClicked: config.ResetSettings() }
                }
                Pressable {
                    objectName: "accountDelete"
                    anchors.horizontalCenter: parent.horizontalCenter
                    width: 300
                    height: 76
                    onClicked: config.DeleteAccount()
                    Label { anchors.centerIn: parent; text: Texts.get("11-5-1DeleteButton-text"); font.pixelSize: 23; font.underline: true; color: Theme.inkSoft }
                }
            }
        }
        Rectangle { // what has been moved up passes below the head
            y: -area.y
            width: 750
            height: area.y + Theme.spaceTopBar + 12
            opacity: Math.min(1, Math.max(0, page.contentY / 60))
            gradient: Gradient {
                GradientStop { position: .85; color: Theme.paper }
                GradientStop { position: 1; color: Qt.alpha(Theme.paper, 0) }
            }
        }
        Rectangle {
            y: parent.height - 170
            width: 750
            height: 260
            gradient: Gradient {
                GradientStop { position: 0; color: Qt.alpha(Theme.paperDeep, 0) }
                GradientStop { position: .5; color: Theme.paperDeep }
            }
        }
        SoftButton {
            objectName: "saveSettings"
            anchors.horizontalCenter: parent.horizontalCenter
            y: parent.height - 122
            width: 480
            height: 94
            text: Texts.get("11-5-1SaveButton-text")
            onClicked: config.SaveSettings()
        }
        TopBar { title: Texts.get("11-5-1Title-text"); onBackTapped: config.BackToMainScreen() }
    }
}
