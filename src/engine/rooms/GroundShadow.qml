import QtQuick
import QtQuick3D

Model {
    source: "#Rectangle"
    eulerRotation.x: -90
    y: 1.1
    materials: PrincipledMaterial {
        lighting: PrincipledMaterial.NoLighting
        alphaMode: PrincipledMaterial.Blend
        baseColorMap: Texture { source: Qt.resolvedUrl("shadow.png") }
    }
}
