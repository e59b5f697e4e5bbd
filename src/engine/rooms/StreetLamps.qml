import QtQuick
import QtQuick3D
import Velmina

// Lamps over the night picture, one layer after the other.
CustomMaterial {
    id: material

    property vector3d weights: Qt.vector3d(0, 0, 0)
    property bool on: false
    property string stem // of the three pictures' names in the content: all lamps, the outer ones, the middle one
    readonly property bool isRead: all.isRead && outer.isRead && middle.isRead
    property RoomPicture all: RoomPicture { name: material.on ? material.stem + "01.png" : "" }
    property RoomPicture outer: RoomPicture { name: material.on ? material.stem + "02.png" : "" }
    property RoomPicture middle: RoomPicture { name: material.on ? material.stem + "03.png" : "" }
    property TextureInput tex0: TextureInput {
        texture: Texture {
            textureData: material.all
            generateMipmaps: true
            mipFilter: Texture.Linear
        }
    }
    property TextureInput tex1: TextureInput {
        texture: Texture {
            textureData: material.outer
            generateMipmaps: true
            mipFilter: Texture.Linear
        }
    }
    property TextureInput tex2: TextureInput {
        texture: Texture {
            textureData: material.outer
            generateMipmaps: true
            mipFilter: Texture.Linear
        }
    }
    property TextureInput tex3: TextureInput {
        texture: Texture {
            textureData: material.middle
            generateMipmaps: true
            mipFilter: Texture.Linear
        }
    }

    shadingMode: CustomMaterial.Unshaded
    sourceBlend: CustomMaterial.SrcAlpha
    destinationBlend: CustomMaterial.OneMinusSrcAlpha
    vertexShader: Qt.resolvedUrl("flat_vertex.glsl")
    fragmentShader: Qt.resolvedUrl("lamps.glsl")
}
