import QtQuick
import QtQuick3D
import Velmina

// The same with a picture.
CustomMaterial {
    id: material

    property string picture
    property TextureInput map: TextureInput {
        texture: Texture {
            source: RoomStage.picture(material.picture)
            generateMipmaps: true
            mipFilter: Texture.Linear
        }
    }
    property color shade: "#e3c3c0"

    shadingMode: CustomMaterial.Shaded
    vertexShader: Qt.resolvedUrl("toonface_vertex.glsl")
    fragmentShader: Qt.resolvedUrl("toonface.glsl")
}
