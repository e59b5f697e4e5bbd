import QtQuick
import QtQuick3D
import Velmina

// Lamps over the night picture, one layer after the other.
CustomMaterial {
    id: material

    property vector3d weights: Qt.vector3d(0, 0, 0)
    property string stem // of the three pictures' names in the content: all lamps, the outer ones, the middle one
    property TextureInput tex0: TextureInput {
        texture: Texture {
            source: RoomStage.picture(material.stem + "01.png")
            generateMipmaps: true
            mipFilter: Texture.Linear
        }
    }
    property TextureInput tex1: TextureInput {
        texture: Texture {
            source: RoomStage.picture(material.stem + "02.png")
            generateMipmaps: true
            mipFilter: Texture.Linear
        }
    }
    property TextureInput tex2: TextureInput {
        texture: Texture {
            source: RoomStage.picture(material.stem + "02.png")
            generateMipmaps: true
            mipFilter: Texture.Linear
        }
    }
    property TextureInput tex3: TextureInput {
        texture: Texture {
            source: RoomStage.picture(material.stem + "03.png")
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
