import QtQuick
import QtQuick3D
import Velmina

Node {
    id: root
    // Materials
    Toon { id: base_material; baseColor: "#b98a5a" }
    ToonOutline { id: outline_material }
    Toon { id: moon_material; baseColor: "#ffe9a8"; glow: 0.5 }
    Toon { id: crater_material; baseColor: "#f5d27c"; glow: 0.5 }
    Toon { id: _material; baseColor: "#ffffff" }
    // end of Materials

    Node {
        id: present
        objectName: "present"
        Model {
            id: presentMesh
            objectName: "presentMesh"
            source: "room_moon_lamp/meshes/presentMesh.mesh"
            materials: [
                base_material,
                outline_material,
                moon_material,
                crater_material
            ]
        }
    }
}
