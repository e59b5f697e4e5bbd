import QtQuick
import QtQuick3D

// Draws nothing, but hides what is behind it: the layer below shows through.
CustomMaterial {
    shadingMode: CustomMaterial.Unshaded
    cullMode: Material.BackFaceCulling
    vertexShader: Qt.resolvedUrl("hole_vertex.glsl")
    fragmentShader: Qt.resolvedUrl("hole.glsl")
}
