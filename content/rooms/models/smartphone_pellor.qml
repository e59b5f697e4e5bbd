import QtQuick
import QtQuick3D
import Velmina

Node {
    id: root
    // Materials
    Toon { id: case_material; baseColor: "#405578" }
    ToonOutline { id: outline_material }
    Toon { id: lens_material; baseColor: "#494955" }
    Toon { id: screen_material; baseColor: "#cfe2f7"; glow: 0.5 }
    Toon { id: _material; baseColor: "#ffffff" }
    // end of Materials

    Node {
        id: smartphone
        objectName: "smartphone"
        Model {
            id: smartphoneBox
            objectName: "smartphoneBox"
            source: "smartphone_pellor/meshes/smartphoneBox.mesh"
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
            source: "smartphone_pellor/meshes/smartphoneMesh.mesh"
            materials: [
                screen_material
            ]
        }
    }
}
