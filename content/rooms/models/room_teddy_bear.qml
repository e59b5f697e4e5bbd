import QtQuick
import QtQuick3D
import Velmina

Node {
    id: root
    // Materials
    Toon { id: bear_material; baseColor: "#c99566" }
    ToonOutline { id: outline_material }
    Toon { id: bearL_material; baseColor: "#f1d9b5" }
    Toon { id: eye_material; baseColor: "#3b2a22" }
    Toon { id: ribbon_material; baseColor: "#e0705f" }
    Toon { id: _material; baseColor: "#ffffff" }
    // end of Materials

    Node {
        id: present
        objectName: "present"
        Model {
            id: presentMesh
            objectName: "presentMesh"
            y: 6
            source: "room_teddy_bear/meshes/presentMesh.mesh"
            materials: [
                bear_material,
                outline_material,
                bearL_material,
                eye_material,
                ribbon_material
            ]
        }
    }
}
