import QtQuick
import QtQuick3D
import Velmina

Node {
    id: root
    // Materials
    Toon { id: remote_material; baseColor: "#38405a" }
    ToonOutline { id: outline_material }
    Toon { id: rB0_material; baseColor: "#f2e8d8" }
    Toon { id: rB1_material; baseColor: "#e0785f" }
    Toon { id: _material; baseColor: "#ffffff" }
    // end of Materials

    Node {
        id: remote
        objectName: "remote"
        Model {
            id: remoteBox
            objectName: "remoteBox"
            y: 0.65
            source: "remote_pellor/meshes/remoteBox.mesh"
            materials: [
                remote_material,
                outline_material
            ]
        }
        Model {
            id: remoteMesh
            objectName: "remoteMesh"
            y: 1.35
            z: -0.8
            source: "remote_pellor/meshes/remoteMesh.mesh"
            materials: [
                rB0_material,
                rB1_material
            ]
        }
    }
}
