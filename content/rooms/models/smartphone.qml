import QtQuick
import QtQuick3D
import Velmina

Node {
    id: root
    // Materials
    Toon { id: case_material; baseColor: "#e8795c" }
    ToonOutline { id: outline_material }
    Toon { id: lens_material; baseColor: "#494955" }
    Toon { id: screen_material; baseColor: "#bfe6f5"; glow: 0.5 }
    Toon { id: _material; baseColor: "#ffffff" }
    // end of Materials

    Node {
        id: smartphone
        objectName: "smartphone"
        Model {
            id: smartphoneBox
            objectName: "smartphoneBox"
            source: "smartphone/meshes/smartphoneBox.mesh"
            materials: [
                case_material,
                outline_material,
                lens_material
            ]
        }
        Model {
            id: smartphoneMesh
            objectName: "smartphoneMesh"
            z: 0.55
            source: "smartphone/meshes/smartphoneMesh.mesh"
            materials: [
                screen_material
            ]
        }
    }
}
