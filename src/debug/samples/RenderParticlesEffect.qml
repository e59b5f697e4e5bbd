import QtQuick

// Draws moving things into a small picture of their own, which then takes any size.
ShaderEffectSource {
    id: effect

    property alias imageResolution: effect.textureSize

    textureSize: "256x256"
    hideSource: true
}
