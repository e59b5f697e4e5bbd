import QtQuick
import QtQuick3D
import Velmina

Node {
    id: root
    // Materials
    property Material bakedMaterial
    Toon { id: _material; baseColor: "#ffffff" }
    // end of Materials

    Model {
        id: room
        objectName: "room"
        source: "kast_BG/meshes/room.mesh"
        materials: [
            root.bakedMaterial
        ]
    }
}
