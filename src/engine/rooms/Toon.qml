import QtQuick
import QtQuick3D

// A flat colour with one soft step of shade.
CustomMaterial {
    property color baseColor: "white"
    property color shade: "#b59aa8"
    property real glow: 0 // lamps and screens shine a little by themselves

    shadingMode: CustomMaterial.Shaded
    fragmentShader: Qt.resolvedUrl("toon.glsl")
}
