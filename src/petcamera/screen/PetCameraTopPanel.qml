import QtQuick
import Velmina

// Head of the room: the way back, who is beside her, the store, and the paw that opens the menu at the foot.
Item {
    id: panel

    property bool menuOn: false
    property int debugSeconds: -1 // what is left to watch; in debug builds only
    property bool shown: false
    signal backTapped
    signal storeTapped
    signal menuTapped
    signal switched

    objectName: "petCameraTopPanel"
    width: 750
    height: 190
    y: shown ? 0 : -200
    Behavior on y { NumberAnimation { duration: 420; easing.type: Easing.OutBack; easing.overshoot: .9 } }

    SignButton { objectName: "backButton"; x: 32; y: 78; width: 80; kind: "card"; sign: "back"; onClicked: panel.backTapped() }
    SwitchBoyfriendRow { x: 136; y: 80; onSwitched: panel.switched() }
    Label {
        objectName: "petCameraTimerDebugText"
        visible: panel.debugSeconds >= 0
        x: 40
        y: 168
        text: panel.debugSeconds
        font.weight: Font.Black
    }
    SignButton { objectName: "shopScreenButton"; x: 528; y: 78; width: 80; kind: "card"; sign: "store"; onClicked: panel.storeTapped() }
    PetCameraPaw { objectName: "menuToggle"; x: 626; y: 72; on: panel.menuOn; onClicked: panel.menuTapped() }
}
