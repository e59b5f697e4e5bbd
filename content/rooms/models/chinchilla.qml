import QtQuick
import QtQuick3D
import Velmina

Node {
    id: root
    readonly property string faces: "3DIbeAssets/face_chinchilla_"
    // Materials
    Toon { id: fur_material; baseColor: "#a9b0c2" }
    ToonOutline { id: outline_material }
    Toon { id: catWhite_material; baseColor: "#f5f3f2" }
    Toon { id: pink_material; baseColor: "#efc4c2" }
    Toon { id: dark_material; baseColor: "#858da6" }
    ToonFace { id: chFace_material; picture: root.faces + face.face + ".png" }
    Toon { id: whisker_material; baseColor: "#6a7080" }
    Toon { id: stick_material; baseColor: "#c79a68" }
    Toon { id: _material; baseColor: "#ffffff" }
    // end of Materials

    GroundShadow { scale: Qt.vector3d(0.3, 0.36, 1) }

    Node {
        id: figure
        objectName: "figure"
        Node {
            id: body
            objectName: "body"
            y: 8.4
            Model {
                id: bodyMesh
                objectName: "bodyMesh"
                source: "chinchilla/meshes/bodyMesh.mesh"
                materials: [
                    fur_material,
                    outline_material,
                    catWhite_material
                ]
            }
            Node {
                id: head
                objectName: "head"
                y: 6.2
                z: 6.6
                Node {
                    id: earL
                    objectName: "earL"
                    x: 5
                    y: 5
                    z: -1.6
                    rotation: Qt.quaternion(0.96225, -0.084186, 0.0225576, -0.257834)
                    scale.y: 1
                    scale.z: 1
                    Model {
                        id: earLMesh
                        objectName: "earLMesh"
                        y: 2.8
                        z: 0.75
                        source: "chinchilla/meshes/earLMesh.mesh"
                        materials: [
                            pink_material,
                            dark_material,
                            outline_material
                        ]
                    }
                }
                Node {
                    id: earR
                    objectName: "earR"
                    x: -5
                    y: 5
                    z: -1.6
                    rotation: Qt.quaternion(0.96225, -0.084186, -0.0225576, 0.257834)
                    scale.y: 1
                    scale.z: 1
                    Model {
                        id: earRMesh
                        objectName: "earRMesh"
                        y: 2.8
                        z: 0.75
                        source: "chinchilla/meshes/earRMesh.mesh"
                        materials: [
                            pink_material,
                            dark_material,
                            outline_material
                        ]
                    }
                }
                Model {
                    id: face
                    objectName: "face"
                        property string face: "open" // which picture of it
                    source: "chinchilla/meshes/face.mesh"
                    materials: [
                        chFace_material,
                        outline_material
                    ]
                }
                Model {
                    id: headMesh
                    objectName: "headMesh"
                    source: "chinchilla/meshes/headMesh.mesh"
                    materials: [
                        whisker_material,
                        fur_material,
                        outline_material
                    ]
                }
            }
            Node {
                id: legBL
                objectName: "legBL"
                x: 5.6
                y: -3
                z: -2.2
                Model {
                    id: legBLMesh
                    objectName: "legBLMesh"
                    y: -0.4
                    source: "chinchilla/meshes/legBLMesh.mesh"
                    materials: [
                        fur_material,
                        outline_material,
                        pink_material
                    ]
                }
            }
            Node {
                id: legBR
                objectName: "legBR"
                x: -5.6
                y: -3
                z: -2.2
                Model {
                    id: legBRMesh
                    objectName: "legBRMesh"
                    y: -0.4
                    source: "chinchilla/meshes/legBRMesh.mesh"
                    materials: [
                        fur_material,
                        outline_material,
                        pink_material
                    ]
                }
            }
            Node {
                id: legFL
                objectName: "legFL"
                x: 3.4
                y: -1
                z: 8
                Model {
                    id: legFLMesh
                    objectName: "legFLMesh"
                    source: "chinchilla/meshes/legFLMesh.mesh"
                    materials: [
                        fur_material,
                        outline_material,
                        pink_material
                    ]
                }
            }
            Node {
                id: legFR
                objectName: "legFR"
                x: -3.4
                y: -1
                z: 8
                Model {
                    id: legFRMesh
                    objectName: "legFRMesh"
                    source: "chinchilla/meshes/legFRMesh.mesh"
                    materials: [
                        fur_material,
                        outline_material,
                        pink_material
                    ]
                }
            }
            Node {
                id: tail0
                objectName: "tail0"
                y: -1
                z: -9
                rotation: Qt.quaternion(0.906308, -0.422618, 0, 0)
                Model {
                    id: tail0Mesh
                    objectName: "tail0Mesh"
                    y: 2
                    source: "chinchilla/meshes/tail0Mesh.mesh"
                    materials: [
                        fur_material,
                        outline_material
                    ]
                }
                Node {
                    id: tail1
                    objectName: "tail1"
                    y: 3.1
                    rotation: Qt.quaternion(0.992546, 0.121869, 0, 0)
                    Model {
                        id: tail1Mesh
                        objectName: "tail1Mesh"
                        y: 2
                        source: "chinchilla/meshes/tail1Mesh.mesh"
                        materials: [
                            dark_material,
                            outline_material
                        ]
                    }
                    Node {
                        id: tail2
                        objectName: "tail2"
                        y: 3.1
                        rotation: Qt.quaternion(0.996195, 0.0871558, 0, 0)
                        scale.y: 1
                        scale.z: 1
                        Model {
                            id: tail2Mesh
                            objectName: "tail2Mesh"
                            y: 2
                            source: "chinchilla/meshes/tail2Mesh.mesh"
                            materials: [
                                dark_material,
                                outline_material
                            ]
                        }
                        Node {
                            id: tail3
                            objectName: "tail3"
                            y: 3.1
                            rotation: Qt.quaternion(0.996195, 0.0871558, 0, 0)
                            scale.y: 1
                            scale.z: 1
                            Model {
                                id: tail3Mesh
                                objectName: "tail3Mesh"
                                y: 2
                                source: "chinchilla/meshes/tail3Mesh.mesh"
                                materials: [
                                    dark_material,
                                    outline_material
                                ]
                            }
                        }
                    }
                }
            }
        }
        Node {
            id: toy
            objectName: "toy"
            visible: false      // until a timeline shows it
            Model {
                id: toyMesh
                objectName: "toyMesh"
                y: 1.2
                rotation: Qt.quaternion(0.707107, 0, 0, -0.707107)
                scale.x: 1
                scale.y: 1
                source: "chinchilla/meshes/toyMesh.mesh"
                materials: [
                    stick_material,
                    outline_material
                ]
            }
        }
    }
}
