import QtQuick
import QtQuick3D
import Velmina

Node {
    id: root
    // Materials
    Toon { id: pot_material; baseColor: "#e8a27c" }
    ToonOutline { id: outline_material }
    Toon { id: cactus_material; baseColor: "#7db07a" }
    Toon { id: petal_material; baseColor: "#f59ab0" }
    Toon { id: fC_material; baseColor: "#ffd76a" }
    Toon { id: eye_material; baseColor: "#3b2a22" }
    Toon { id: mouth_material; baseColor: "#b94f4b" }
    Toon { id: _material; baseColor: "#ffffff" }
    // end of Materials

    Node {
        id: present
        objectName: "present"
        Model {
            id: presentMesh
            objectName: "presentMesh"
            source: "room_cactus/meshes/presentMesh.mesh"
            materials: [
                pot_material,
                outline_material,
                cactus_material,
                petal_material,
                fC_material,
                eye_material,
                mouth_material
            ]
        }
    }
}
