import QtQuick
import QtQuick3D
import Velmina

TimelineTimeController {
    id: controller

    assetsContent: content
    again: twins
    surface: wholePicture

    component MovingLayer: RoomLayer {
        property rect part

        visible: part.width > 0
        surface: wholePicture
        smoothEdges: controller.smoothEdges
        camera.frustumCullingEnabled: true
        x: part.x
        y: part.y
        width: part.width
        height: part.height
        importScene: content
    }

    RoomSurface {
        id: wholePicture
        // Things before their layers: they must also end first.
        Node {
            id: content
            Node {
                id: twins
                objectName: "again"
                RoomModel { name: controller.hole; bakedMaterial: RoomHole { } }
            }
        }
        MovingLayer { part: controller.part }
        MovingLayer { part: controller.otherPart }
    }
}
