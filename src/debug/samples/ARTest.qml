import QtQuick
import Velmina

ARTest {
    id: test

    Column {
        x: 30
        y: 300
        spacing: 16
        DebugChip { objectName: "cameraChangeButton"; text: "カメラを切りかえる"; onClicked: test.ChangeCamera() }
        DebugChip { objectName: "shutterButton"; text: "撮る"; onClicked: test.Shoot() }
    }
}
