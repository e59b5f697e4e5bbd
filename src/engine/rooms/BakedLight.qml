import QtQuick
import QtQuick3D
import Velmina

// The picture for the time of day, or the two between which it changes. A software renderer would pay for all five
// in each pixel, covered or not.
CustomMaterial {
    id: material

    property string stem // of the five pictures' names in the content; their own part is in `times`
    property var times
    property string ending: ".jpg"
    readonly property vector4d weights: RoomStage.weights
    readonly property var covers: [1, weights.x, weights.y, weights.z, weights.w]
    readonly property int low: covers.lastIndexOf(1) // the topmost that covers all below
    readonly property int high: {
        for (let i = 4; i > low; --i)
            if (covers[i] > 0) return i;
        return low;
    }
    property real amount: high > low ? covers[high] : 0
    // A texture belongs to its input and never changes hands: it would tell its end to inputs that have gone before it.
    property TextureInput tex0: TextureInput {
        texture: Texture {
            source: RoomStage.picture(material.stem + material.times[material.low] + material.ending)
            generateMipmaps: true
            mipFilter: Texture.Linear
        }
    }
    property TextureInput tex1: TextureInput {
        texture: Texture {
            source: RoomStage.picture(material.stem + material.times[material.high] + material.ending)
            generateMipmaps: true
            mipFilter: Texture.Linear
        }
    }

    shadingMode: CustomMaterial.Unshaded
    cullMode: Material.BackFaceCulling
    vertexShader: Qt.resolvedUrl("flat_vertex.glsl")
    fragmentShader: Qt.resolvedUrl(high > low ? "baked_two.glsl" : "baked_one.glsl")
}
