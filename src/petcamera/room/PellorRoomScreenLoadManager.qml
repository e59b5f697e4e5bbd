import QtQuick
import QtQuick3D
import Velmina

RoomScreenLoadManager {
    id: scene

    readonly property string views: "3DRoomBackgroundImages/roombg_"
    readonly property var times: ["01", "02", "03", "04", "05"]

    room: "pellor_BG"
    tenki: tenki
    stillContent: still

    PetCameraIbeTenki {
        id: tenki
        colors: ["#b3adcc", "#fff2e0", "#fffaf2", "#ffccad", "#d1bfc9"]
    }

    RoomSurface {
        layer.enabled: true // one picture to lay under him, not two
        // Things before their layers: they must also end first.
        Node {
            id: outside
            Model {
                source: "#Rectangle"
                position: Qt.vector3d(-24, 142, -420)
                scale: Qt.vector3d(4, 3, 1)
                materials: BakedLight { stem: scene.views; times: scene.times; ending: ".png" }
            }
            Model {
                source: "#Rectangle"
                position: Qt.vector3d(-24, 142, -419.5)
                scale: Qt.vector3d(4, 3, 1)
                visible: snow.isRead
                materials: SnowCover { id: snow; name: tenki.snow02 ? scene.views + "snow.png" : "" }
            }
            Model {
                source: "#Rectangle"
                position: Qt.vector3d(-24, 142, -419)
                scale: Qt.vector3d(4, 3, 1)
                visible: tenki.isNight && scene.parts > 2 && lamps.isRead
                materials: StreetLamps {
                    id: lamps
                    on: tenki.isNight
                    weights: tenki.lamps
                    stem: scene.views + "light_"
                }
            }
            Node {
                position: Qt.vector3d(-14, 122, -215)
                scale: Qt.vector3d(2.6, 2.2, 1)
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
                bakedMaterial: BakedLight { stem: "3DIbeAssets/pellor_BG_"; times: scene.times }
            }
            Node {
                id: still
                WallClock { visible: scene.parts > 2; position: Qt.vector3d(225.5, 172, 112); eulerRotation.y: -90; minute: tenki.minute; face: "#fbf9f4" }
                Node { objectName: "pellorRemoeSofaContent"; position: Qt.vector3d(63, 14.2, -109); eulerRotation.y: 10 }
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
