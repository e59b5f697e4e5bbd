import QtQuick
import QtQuick3D
import Velmina

// One layer of the room. It is drawn again only when something in it changes, so what moves has a layer of its own. It
// may cover a piece of the surface only, and shows the same there as if it covered all of it.
View3D {
    id: layer

    property Item surface: parent
    property bool smoothEdges: true
    readonly property real edge: 5 * Math.tan(RoomStage.fieldOfView * Math.PI / 360) // half the height at the near plane
    readonly property real unit: 2 * edge / Math.max(1, surface.height)

    environment: SceneEnvironment {
        backgroundMode: SceneEnvironment.Transparent
        antialiasingMode: layer.smoothEdges ? SceneEnvironment.MSAA : SceneEnvironment.NoAA
        antialiasingQuality: SceneEnvironment.High
    }
    camera: FrustumCamera {
        position: RoomStage.eye
        eulerRotation: Qt.vector3d(-RoomStage.pitch, -RoomStage.yaw, 0)
        clipNear: 5
        clipFar: 1500
        left: (layer.x - layer.surface.width / 2) * layer.unit
        right: (layer.x + layer.width - layer.surface.width / 2) * layer.unit
        top: (layer.surface.height / 2 - layer.y) * layer.unit
        bottom: (layer.surface.height / 2 - layer.y - layer.height) * layer.unit
    }
    DirectionalLight {
        eulerRotation: Qt.vector3d(-38, -28, 0)
        color: RoomStage.light
        ambientColor: "#1c1820"
        brightness: .97
    }
}
