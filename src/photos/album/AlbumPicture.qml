import QtQuick
import Velmina

// One picture of the album, out of the book and in her hand. It may become the wallpaper at home.
Item {
    id: viewer

    property alias source: photo.source
    property bool isHome: false
    property bool shown: false
    readonly property bool gone: !String(source) || size.status === Image.Error
    signal closeTapped
    signal homeTapped

    visible: opacity > 0
    opacity: shown ? 1 : 0
    Behavior on opacity { NumberAnimation { duration: Theme.motionDialogIn } }

    InputShield { anchors.fill: parent }
    Paper { objectName: "wholeImagePanel"; anchors.fill: parent; signs: true }
    CanvasSafeArea {
        id: area

        Photo {
            id: photo
            objectName: "wholeImage"
            // As it was taken, as large as it fits.
            readonly property real space: area.height - 332
            readonly property real shape: size.implicitWidth > 0 ? size.implicitHeight / size.implicitWidth : 16 / 9
            anchors.horizontalCenter: parent.horizontalCenter
            y: 130 + (space + 32 - height) / 2
            width: Math.min(658, space / shape) + 32
            height: (width - 32) * shape + 32
            rim: 16
            enabled: false
            tape: String(Theme.gold)
            rotation: viewer.shown ? -1 : 6
            scale: viewer.shown ? 1 : .7
            Behavior on rotation { NumberAnimation { duration: 360; easing.type: Easing.OutBack } }
            Behavior on scale { NumberAnimation { duration: 360; easing.type: Easing.OutBack } }
            Image { id: size; visible: false; source: viewer.source } // the same picture, for its shape
            Label {
                visible: viewer.gone
                anchors.centerIn: parent
                width: parent.width - 80
                horizontalAlignment: Text.AlignHCenter
                text: Breaths.lay(Texts.get("8-1-1Gone-text"), width / font.pixelSize)
                lineHeight: 1.3
            }
        }
        SignButton {
            objectName: "wholeImageBackButton"
            x: 638
            y: 20
            width: 88
            kind: "card"
            sign: "close"
            onClicked: viewer.closeTapped()
        }
        SoftButton {
            objectName: "wholeImageSetToMainScrBtn"
            visible: !viewer.isHome
            anchors.horizontalCenter: parent.horizontalCenter
            y: area.height - 138
            width: 420
            sign: "photo"
            text: Texts.get("8-1-1HomeScreen-text")
            enabled: !viewer.gone
            onClicked: viewer.homeTapped()
        }
        Row {
            objectName: "wholeImageUnderSettingMainScreenImage"
            visible: viewer.isHome
            anchors.horizontalCenter: parent.horizontalCenter
            y: area.height - 130
            spacing: 12
            Art { width: 72; height: 72; name: "UI/footer_home_" + Theme.boy + (Theme.dark ? "_y" : "") + "_2" }
            Label { anchors.verticalCenter: parent.verticalCenter; text: Texts.get("8-1-1UnderSetting-text"); font.weight: Font.Black }
        }
    }
}
