import QtQuick
import QtQuick3D
import Velmina

Node {
    id: root
    // Materials
    Toon { id: kDark_material; baseColor: "#5c4038" }
    ToonOutline { id: outline_material }
    Toon { id: kettle_material; baseColor: "#e8a240" }
    Toon { id: _material; baseColor: "#ffffff" }
    // end of Materials

    Node {
        id: kettle
        objectName: "kettle"
        Model {
            id: kettleMesh
            objectName: "kettleMesh"
            source: "kettle/meshes/kettleMesh.mesh"
            materials: [
                kDark_material,
                outline_material,
                kettle_material
            ]
        }
    }
}
