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
    readonly property vector3d mood: Qt.vector3d(RoomStage.mood.r, RoomStage.mood.g, RoomStage.mood.b)
    property real amount: high > low ? covers[high] : 0
    readonly property list<RoomPicture> pictures: [
        RoomPicture { name: material.nameOf(0) },
        RoomPicture { name: material.nameOf(1) },
        RoomPicture { name: material.nameOf(2) },
        RoomPicture { name: material.nameOf(3) },
        RoomPicture { name: material.nameOf(4) }
    ]
    // A texture belongs to its input and never changes hands: it would tell its end to inputs that have gone before it.
    property TextureInput tex0: TextureInput {
        texture: Texture {
            textureData: material.pictures[material.first(material.low)]
            generateMipmaps: true
            mipFilter: Texture.Linear
        }
    }
    property TextureInput tex1: TextureInput {
        texture: Texture {
            textureData: material.pictures[material.first(material.high)]
            generateMipmaps: true
            mipFilter: Texture.Linear
        }
    }

    // Several times may have the same picture.
    function first(time) { return times.indexOf(times[time]) }
    function nameOf(index) { return index === first(low) || index === first(high) ? stem + times[index] + ending : "" }

    shadingMode: CustomMaterial.Unshaded
    cullMode: Material.BackFaceCulling
    vertexShader: Qt.resolvedUrl("flat_vertex.glsl")
    fragmentShader: Qt.resolvedUrl(high > low ? "baked_two.glsl" : "baked_one.glsl")
}
