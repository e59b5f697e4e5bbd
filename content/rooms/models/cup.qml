import QtQuick
import QtQuick3D
import Velmina

Node {
    id: root
    // Materials
    Toon { id: cup_material; baseColor: "#fbf3e4" }
    ToonOutline { id: outline_material }
    Toon { id: tea_material; baseColor: "#b5713d" }
    Toon { id: stripe_material; baseColor: "#e0785f" }
    Toon { id: _material; baseColor: "#ffffff" }
    // end of Materials

    Node {
        id: cup
        objectName: "cup"
        Model {
            id: cupMesh
            objectName: "cupMesh"
            source: "cup/meshes/cupMesh.mesh"
            materials: [
                cup_material,
                outline_material,
                tea_material,
                stripe_material
            ]
        }
    }
}
