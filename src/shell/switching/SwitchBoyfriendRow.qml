import QtQuick
import Velmina

// The row of faces at the head of a screen: `SwitchBoyfriendRow { onSwitched: screen.ShowAgain() }`.
SwitchBoyfriendPanel {
    id: panel

    objectName: "switchBoyfriendPanel"
    width: faces.width
    height: faces.height

    Row {
        id: faces
        spacing: 10

        Repeater {
            model: panel.boyfriends
            Pressable {
                id: button

                required property var modelData
                readonly property bool on: modelData.on

                objectName: "switchButton" + modelData.id
                width: on ? 76 + name.width + 30 : 76
                height: 76
                enabled: !on
                onClicked: panel.switchBoyfriend(modelData.id)

                Card {
                    objectName: "objSelected"
                    anchors.fill: parent
                    radius: 38
                    border.width: button.on ? 4 : 0
                    border.color: Theme.accent
                }
                Art {
                    objectName: "buttonImage"
                    x: 4
                    y: 4
                    width: 68
                    height: 68
                    opacity: button.on ? 1 : .6 // imageGrayOut
                    name: button.modelData.icon
                }
                Label {
                    id: name
                    objectName: "boyName"
                    visible: button.on
                    x: 80
                    anchors.verticalCenter: parent.verticalCenter
                    width: Math.min(implicitWidth, 150)
                    elide: Text.ElideRight
                    text: button.modelData.name
                    font.pixelSize: 25
                    font.weight: Font.Black
                }
                Art {
                    objectName: "imageIconIll"
                    visible: button.modelData.yami
                    x: 46
                    y: -8
                    width: 36
                    height: 36
                    name: "UI/ui_yami"
                }
                Rectangle { // whom a tap brings
                    visible: !button.on
                    anchors.horizontalCenter: parent.horizontalCenter
                    y: 54
                    width: Math.min(84, other.implicitWidth + 22)
                    height: 28
                    radius: 14
                    color: Theme.accentFill
                    Label {
                        id: other
                        anchors.centerIn: parent
                        width: Math.min(implicitWidth, 70)
                        text: button.modelData.name
                        font.pixelSize: 18
                        font.weight: Font.Black
                        fontSizeMode: Text.HorizontalFit
                        minimumPixelSize: 11
                        color: Theme.accentInk
                    }
                }
            }
        }
    }
}
