import QtQuick
import QtQuick3D
import Velmina

// Between the window and the view. Moves by itself while it is visible.
Model {
    id: weather

    enum Kind { Rain = 1, Snow, LittleSnow, Clouds }
    property int kind: RoomWeather.Rain

    source: "#Rectangle"
    visible: false
    materials: CustomMaterial {
        property real time: weather.visible ? RoomStage.time : 0
        property real kind: weather.kind
        property real shine: RoomStage.shine

        shadingMode: CustomMaterial.Unshaded
        sourceBlend: CustomMaterial.One
        destinationBlend: CustomMaterial.OneMinusSrcAlpha
        vertexShader: Qt.resolvedUrl("flat_vertex.glsl")
        fragmentShader: Qt.resolvedUrl("weather.glsl")
    }
}
