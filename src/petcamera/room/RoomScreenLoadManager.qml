import QtQuick
import QtQuick3D
import Velmina

RoomScreenLoadManager {
    id: scene

    readonly property string pictures: "3DOruAssets/"
    readonly property var times: ["day", "day", "day", "evening", "night"]

    room: "kast_BG"
    tenki: tenki
    stillContent: still

    PetCameraIbeTenki {
        id: tenki
        colors: ["#fff5e6", "#fff5e6", "#fff5e6", "#ffcca8", "#d6b8b8"]
    }

    RoomSurface {
        layer.enabled: true // one picture to lay under him, not two
        // Things before their layers: they must also end first.
        Node {
            id: outside
            Model {
                source: "#Rectangle"
                position: Qt.vector3d(-30, 128, -420)
                scale: Qt.vector3d(3.6, 2.7, 1)
                materials: BakedLight { stem: scene.pictures + "kast_view_"; times: scene.times }
            }
            Model {
                source: "#Rectangle"
                position: Qt.vector3d(-30, 128, -419.5)
                scale: Qt.vector3d(3.6, 2.7, 1)
                visible: snow.isRead
                materials: SnowCover { id: snow; name: tenki.snow02 ? scene.pictures + "kast_view_snow.png" : "" }
            }
            Node {
                position: Qt.vector3d(-34, 134, -215)
                scale: Qt.vector3d(1.9, 1.7, 1)
                RoomWeather { kind: RoomWeather.Rain; visible: tenki.rain }
                RoomWeather { kind: RoomWeather.Clouds; visible: tenki.cloud }
                RoomWeather { kind: RoomWeather.LittleSnow; visible: tenki.snow01 }
                RoomWeather { kind: RoomWeather.Snow; visible: tenki.snow02 }
            }
        }
        Node {
            id: inside
            RoomModel {
                name: scene.room
                bakedMaterial: BakedLight { stem: scene.pictures + "kast_BG_"; times: scene.times }
            }
            Node {
                id: still
                WallClock { visible: scene.parts > 2; position: Qt.vector3d(225.5, 142, -92); eulerRotation.y: -90; minute: tenki.minute; face: "#fffaf0" }
                Node { objectName: "remoteSofaContent_oru"; position: Qt.vector3d(-32, 14.2, -122); eulerRotation.y: 30 }
                Node { objectName: "cupSofaContent_oru"; position: Qt.vector3d(23, 22.8, -122) }
                Node { objectName: "cupTableContent_oru"; position: Qt.vector3d(-151, 43.8, -80) }
                Node { objectName: "kettleKitchenContent_oru"; position: Qt.vector3d(-180, 45.6, -76); eulerRotation.y: 180 }
            }
        }
        RoomLayer {
            anchors.fill: parent
            visible: scene.parts > 0
            smoothEdges: false
            environment.backgroundMode: SceneEnvironment.Color
            environment.clearColor: "#bfe0ff"
            importScene: outside
        }
        RoomLayer {
            anchors.fill: parent
            visible: scene.parts > 1
            smoothEdges: !RoomStage.turning
            importScene: inside
        }
    }
}
