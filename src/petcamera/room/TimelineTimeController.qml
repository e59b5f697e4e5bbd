import QtQuick
import QtQuick3D
import Velmina

TimelineTimeController {
    id: controller

    assetsContent: content
    again: twins
    surface: wholePicture

    SwipeCamera { }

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
        RoomLayer {
            surface: wholePicture
            smoothEdges: controller.smoothEdges
            x: controller.part.x
            y: controller.part.y
            width: controller.part.width
            height: controller.part.height
            importScene: content
        }
    }
}
