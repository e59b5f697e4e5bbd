import QtQuick
import QtQuick3D
import Velmina

// Snow that lies on what is seen from the window, in the light of any time of day.
CustomMaterial {
    id: material

    property string name // of its picture in the content; empty while there is no snow
    readonly property bool isRead: name && picture.isRead
    property vector3d light: Qt.vector3d(RoomStage.light.r, RoomStage.light.g, RoomStage.light.b).times(RoomStage.shine)
    property RoomPicture picture: RoomPicture { name: material.name }
    property TextureInput tex0: TextureInput {
        texture: Texture {
            textureData: material.picture
            generateMipmaps: true
            mipFilter: Texture.Linear
        }
    }

    shadingMode: CustomMaterial.Unshaded
    sourceBlend: CustomMaterial.SrcAlpha
    destinationBlend: CustomMaterial.OneMinusSrcAlpha
    vertexShader: Qt.resolvedUrl("flat_vertex.glsl")
    fragmentShader: Qt.resolvedUrl("snow.glsl")
}
