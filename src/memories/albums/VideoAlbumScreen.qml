import QtQuick
import Velmina

// Her phone, once for each time he called.
VideoAlbumScreen {
    id: screen

    readonly property var faces: ["_phone", "_pajama", "_day", "_love"] // a video has no picture of its own: his, in turn

    playMoviePanel: movie

    component Call: Pressable {
        id: call
        required property var row
        readonly property bool locked: !row.unlocked
        objectName: "buttonPlayMovie"
        width: 343
        height: list.cellHeight
        enabled: !locked
        onClicked: screen.Play(row.id)

        Item {
            x: 26; y: 12
            width: 291
            height: parent.height - 108
            rotation: call.row.nth % 2 ? 1.2 : -1.2
            SoftShadow { radius: 48; raised: true }
            Rectangle { anchors.fill: parent; radius: 48; color: Theme.dark ? "#0C060B" : Theme.outline }
            Pic {
                anchors.fill: parent
                anchors.margins: 12
                radius: 38
                name: call.locked ? "ScenarioBackgrounds/bg_closed_" + Theme.boy : "Portraits/portrait_" + Theme.boy + screen.faces[call.row.nth % 4]
                Rectangle {
                    anchors.fill: parent
                    radius: 38
                    visible: call.locked
                    color: Theme.dark ? "#C0180C1C" : "#70FFF6EC"
                }
            }
            Rectangle {
                anchors.horizontalCenter: parent.horizontalCenter
                y: 26
                width: 76
                height: 20
                radius: 10
                color: Theme.dark ? "#0C060B" : Theme.outline
            }
            Rectangle { // take the call
                visible: !call.locked
                anchors.horizontalCenter: parent.horizontalCenter
                y: parent.height - 128
                width: 92; height: 92; radius: 46
                color: Theme.mint
                border.width: 5
                border.color: "white"
                Sign { anchors.centerIn: parent; width: 48; sign: "play"; white: true }
            }
            Art {
                objectName: "imageGrayOut"
                visible: call.locked
                anchors.centerIn: parent
                width: 96
                height: 96
                name: "UI/ui_lock"
            }
            Art { objectName: "imageNew"; visible: call.row.fresh; x: -24; y: -22; width: 108; height: 108; name: "UI/ui_new" }
        }
        Label {
            objectName: "textDescription"
            x: 14; y: parent.height - 84
            width: 315; height: 72
            horizontalAlignment: Text.AlignHCenter
            wrapMode: Text.Wrap
            text: Breaths.lay(call.row.title, width / font.pixelSize)
            font.pixelSize: 26
            font.weight: Font.Black
            fontSizeMode: Text.Fit
            minimumPixelSize: 18
            color: call.locked ? Theme.inkSoft : Theme.ink
        }
    }
    Paper { anchors.fill: parent; signs: true }
    CanvasSafeArea {
        id: area
        TopBar { title: Texts.get("10-1-1Video-text"); onBackTapped: screen.Back() }
        GridView {
            id: list
            objectName: "videoAlbumList"
            x: 32; y: 116
            width: 686
            height: screen.height - area.y - y
            topMargin: 14
            bottomMargin: 30
            cellWidth: 343
            cellHeight: Math.max(540, (area.height - y - 44) / 2)
            model: screen.rows
            delegate: Call {}
        }
        EmptyBox { visible: !screen.rows.count; anchors.centerIn: parent; text: Texts.get("10-1-1Blank-text") }
    }
    MoviePanel { id: movie; anchors.fill: parent }
}
