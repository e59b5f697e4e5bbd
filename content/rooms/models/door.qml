import QtQuick
import QtQuick3D
import Velmina

Node {
    id: root
    // Materials
    Toon { id: doorPanel_material; baseColor: "#c99560"; shade: "#d9cfd2" }
    ToonOutline { id: outline_material }
    Toon { id: doorWood_material; baseColor: "#b9804b"; shade: "#d9cfd2" }
    Toon { id: knob_material; baseColor: "#e2b45c"; shade: "#d9cfd2" }
    Toon { id: _material; baseColor: "#ffffff"; shade: "#d9cfd2" }
    // end of Materials

    Node {
        id: door
        objectName: "door"
        Model {
            id: doorBox
            objectName: "doorBox"
            x: -29.7
            y: 35
            z: 1.85
            source: "door/meshes/doorBox.mesh"
            materials: [
                doorPanel_material,
                outline_material,
                doorWood_material
            ]
        }
        Model {
            id: doorMesh
            objectName: "doorMesh"
            x: -54.4
            y: 62
            z: 5
            source: "door/meshes/doorMesh.mesh"
            materials: [
                knob_material,
                outline_material
            ]
        }
    }
}
