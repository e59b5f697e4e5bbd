import QtQuick
import Velmina

// He shows the picture that she is about to send, and is a little embarrassed about it.
SnsShareSubScreen {
    id: screen

    InputShield { anchors.fill: parent }
    HisPlace {
        anchors.fill: parent
        pose: "shy"
        size: (strip.y - 92) * 1.72
        lift: 90 - area.y - 92 + size * .116
    }
    Haze {}
    CanvasSafeArea {
        id: area

        TopBar { title: Texts.get("8-2-1Title-text"); onBackTapped: screen.Close() }
        Card {
            x: 24
            y: strip.y + strip.height - 60
            width: 702
            height: area.height - y - 28
            radius: 52
            raised: true
            Label {
                objectName: "shareMessageText"
                x: 36; y: 60
                width: 630
                height: parent.height - 208
                horizontalAlignment: Text.AlignHCenter
                verticalAlignment: Text.AlignVCenter
                wrapMode: Text.Wrap
                lineHeight: 1.25
                text: Breaths.lay(Texts.get("8-2-1BallMark-text"), width / font.pixelSize)
                font.pixelSize: 27
                font.weight: Font.Bold
            }
            SoftButton {
                objectName: "shareButton"
                anchors.horizontalCenter: parent.horizontalCenter
                y: parent.height - 128
                width: 470
                sign: "share"
                text: Texts.get("Common-ShareButton-text")
                enabled: screen.pictures.length
                busy: screen.sharing || Deal.busy
                onClicked: screen.Share()
            }
        }
        ListView { // SnsImagePreviewDragger
            id: strip
            objectName: "previewStrip"
            y: Math.round(Math.min(620, area.height * .375))
            width: 750
            height: Math.min(720, area.height - y - 290)
            orientation: ListView.Horizontal
            spacing: 30
            // The first and the last can be drawn into the middle.
            leftMargin: (width - (count ? itemAtIndex(0)?.width ?? 0 : 0)) / 2
            rightMargin: leftMargin
            model: screen.pictures
            delegate: Photo {
                id: shot
                required property string modelData
                required property int index
                // As it was taken, at most three quarters of the strip.
                readonly property real shape: size.implicitHeight > 0 ? size.implicitWidth / size.implicitHeight : .6
                y: (strip.height - height) / 2
                width: Math.min(strip.width * .75, (strip.height - 72) * shape + 32)
                height: (width - 32) / shape + 32
                rim: 16
                rotation: index % 2 ? 2 : -3
                tape: String(Theme.gold)
                source: modelData
                Image { id: size; visible: false; source: shot.modelData }
            }
        }
    }
}
