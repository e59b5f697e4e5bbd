import QtQuick
import QtQuick3D
import Velmina

Node {
    id: root
    readonly property string faces: "3DOruAssets/face_cat_"
    // Materials
    Toon { id: dark_material; baseColor: "#d98a42" }
    Toon { id: fur_material; baseColor: "#f4b26a" }
    ToonOutline { id: outline_material }
    Toon { id: catWhite_material; baseColor: "#fff4e4" }
    Toon { id: collar_material; baseColor: "#5f9ab0" }
    Toon { id: bell_material; baseColor: "#f2c84b" }
    ToonFace { id: catFace_material; picture: root.faces + face.face + ".png" }
    Toon { id: pink_material; baseColor: "#f7a8a0" }
    Toon { id: yarn_material; baseColor: "#e0785f" }
    Toon { id: yarn2_material; baseColor: "#f3a58a" }
    Toon { id: _material; baseColor: "#ffffff" }
    // end of Materials

    GroundShadow { scale: Qt.vector3d(0.24, 0.36, 1) }

    Node {
        id: figure
        objectName: "figure"
        Node {
            id: body
            objectName: "body"
            y: 9
            Model {
                id: bodyMesh
                objectName: "bodyMesh"
                source: "cat/meshes/bodyMesh.mesh"
                materials: [
                    dark_material,
                    fur_material,
                    outline_material,
                    catWhite_material,
                    collar_material,
                    bell_material
                ]
            }
            Node {
                id: head
                objectName: "head"
                y: 6
                z: 9.5
                Model {
                    id: face
                    objectName: "face"
                        property string face: "open" // which picture of it
                    source: "cat/meshes/face.mesh"
                    materials: [
                        catFace_material,
                        outline_material
                    ]
                }
                Model {
                    id: headMesh
                    objectName: "headMesh"
                    x: -4.4
                    y: 4.7
                    rotation: Qt.quaternion(0.987688, 0, 0, 0.156434)
                    scale.x: 1
                    scale.y: 1
                    source: "cat/meshes/headMesh.mesh"
                    materials: [
                        fur_material,
                        outline_material,
                        pink_material
                    ]
                }
            }
            Node {
                id: legBL
                objectName: "legBL"
                x: 3.4
                y: -2
                z: -6
                Model {
                    id: legBLMesh
                    objectName: "legBLMesh"
                    source: "cat/meshes/legBLMesh.mesh"
                    materials: [
                        fur_material,
                        outline_material,
                        catWhite_material
                    ]
                }
            }
            Node {
                id: legBR
                objectName: "legBR"
                x: -3.4
                y: -2
                z: -6
                Model {
                    id: legBRMesh
                    objectName: "legBRMesh"
                    source: "cat/meshes/legBRMesh.mesh"
                    materials: [
                        fur_material,
                        outline_material,
                        catWhite_material
                    ]
                }
            }
            Node {
                id: legFL
                objectName: "legFL"
                x: 3.2
                y: -2
                z: 6
                Model {
                    id: legFLMesh
                    objectName: "legFLMesh"
                    source: "cat/meshes/legFLMesh.mesh"
                    materials: [
                        fur_material,
                        outline_material,
                        catWhite_material
                    ]
                }
            }
            Node {
                id: legFR
                objectName: "legFR"
                x: -3.2
                y: -2
                z: 6
                Model {
                    id: legFRMesh
                    objectName: "legFRMesh"
                    source: "cat/meshes/legFRMesh.mesh"
                    materials: [
                        fur_material,
                        outline_material,
                        catWhite_material
                    ]
                }
            }
            Node {
                id: tail0
                objectName: "tail0"
                y: 2.5
                z: -9
                rotation: Qt.quaternion(0.857167, -0.515038, 0, 0)
                scale.y: 1
                scale.z: 1
                Model {
                    id: tail0Mesh
                    objectName: "tail0Mesh"
                    source: "cat/meshes/tail0Mesh.mesh"
                    materials: [
                        fur_material,
                        outline_material
                    ]
                }
                Node {
                    id: tail1
                    objectName: "tail1"
                    y: 4
                    rotation: Qt.quaternion(0.987688, 0.156434, 0, 0)
                    scale.y: 1
                    scale.z: 1
                    Model {
                        id: tail1Mesh
                        objectName: "tail1Mesh"
                        source: "cat/meshes/tail1Mesh.mesh"
                        materials: [
                            fur_material,
                            outline_material
                        ]
                    }
                    Node {
                        id: tail2
                        objectName: "tail2"
                        y: 4
                        rotation: Qt.quaternion(0.987688, 0.156434, 0, 0)
                        scale.y: 1
                        scale.z: 1
                        Model {
                            id: tail2Mesh
                            objectName: "tail2Mesh"
                            source: "cat/meshes/tail2Mesh.mesh"
                            materials: [
                                dark_material,
                                outline_material
                            ]
                        }
                        Node {
                            id: tail3
                            objectName: "tail3"
                            y: 4
                            rotation: Qt.quaternion(0.992546, 0.121869, 0, 0)
                            Model {
                                id: tail3Mesh
                                objectName: "tail3Mesh"
                                source: "cat/meshes/tail3Mesh.mesh"
                                materials: [
                                    fur_material,
                                    outline_material
                                ]
                            }
                            Node {
                                id: tail4
                                objectName: "tail4"
                                y: 4
                                rotation: Qt.quaternion(0.996195, 0.0871558, 0, 0)
                                scale.y: 1
                                scale.z: 1
                                Model {
                                    id: tail4Mesh
                                    objectName: "tail4Mesh"
                                    source: "cat/meshes/tail4Mesh.mesh"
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
        }
        Node {
            id: toy
            objectName: "toy"
            visible: false      // until a timeline shows it
            Model {
                id: toyMesh
                objectName: "toyMesh"
                source: "cat/meshes/toyMesh.mesh"
                materials: [
                    yarn_material,
                    outline_material,
                    yarn2_material
                ]
            }
        }
    }
}
