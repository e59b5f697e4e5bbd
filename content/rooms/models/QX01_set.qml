import QtQuick
import QtQuick3D
import Velmina

Node {
    id: root
    readonly property string faces: "3DOruAssets/face_oru_"
    // Materials
    Toon { id: blanket_material; baseColor: "#7fa6b8" }
    ToonOutline { id: outline_material }
    Toon { id: fold_material; baseColor: "#d8e8f3" }
    Toon { id: page_material; baseColor: "#fff9ea" }
    Toon { id: cover_material; baseColor: "#c9635a" }
    Toon { id: ink_material; baseColor: "#b8a792" }
    Toon { id: top2_material; baseColor: "#6c9687" }
    Toon { id: top_material; baseColor: "#7fa99b" }
    Toon { id: white_material; baseColor: "#fbf5ea" }
    Toon { id: skin_material; baseColor: "#ffe3d0" }
    ToonFace { id: face_material; picture: root.faces + face.face + ".png" }
    Toon { id: hair_material; baseColor: "#5c3b2a" }
    Toon { id: hair2_material; baseColor: "#73493b" }
    Toon { id: mug_material; baseColor: "#e8b04f" }
    Toon { id: pants_material; baseColor: "#474f6e" }
    Toon { id: feet_material; baseColor: "#d9755c" }
    Toon { id: _material; baseColor: "#ffffff" }
    // end of Materials

    GroundShadow { scale: Qt.vector3d(0.5, 0.36, 1) }

    Node {
        id: figure
        objectName: "figure"
        Node {
            id: cover
            objectName: "cover"
            visible: false      // until a timeline shows it
            y: -12
            Model {
                id: coverMesh
                objectName: "coverMesh"
                source: "QX01_set/meshes/coverMesh.mesh"
                materials: [
                    blanket_material,
                    outline_material,
                    fold_material
                ]
            }
        }
        Node {
            id: hips
            objectName: "hips"
            y: 40
            Node {
                id: chest
                objectName: "chest"
                y: 4
                Node {
                    id: book
                    objectName: "book"
                    visible: false      // until a timeline shows it
                    y: 11
                    z: 17
                    rotation: Qt.quaternion(-4.09432e-08, 0, 0.936672, 0.350207)
                    Model {
                        id: bookBox
                        objectName: "bookBox"
                        x: -3.9
                        z: 0.5
                        rotation: Qt.quaternion(0.996917, 0, -0.0784591, 0)
                        source: "QX01_set/meshes/bookBox.mesh"
                        materials: [
                            page_material,
                            cover_material,
                            outline_material
                        ]
                    }
                    Model {
                        id: bookMesh
                        objectName: "bookMesh"
                        x: -4
                        y: -0.600005
                        z: 1.24999
                        rotation: Qt.quaternion(0.996917, 0, -0.0784591, 0)
                        source: "QX01_set/meshes/bookMesh.mesh"
                        materials: [
                            ink_material
                        ]
                    }
                }
                Model {
                    id: chestMesh
                    objectName: "chestMesh"
                    source: "QX01_set/meshes/chestMesh.mesh"
                    materials: [
                        top2_material,
                        top_material,
                        outline_material,
                        white_material,
                        skin_material
                    ]
                }
                Node {
                    id: head
                    objectName: "head"
                    y: 29
                    Model {
                        id: face
                        objectName: "face"
                        property string face: "open" // which picture of it
                        y: 14.5
                        source: "QX01_set/meshes/face.mesh"
                        materials: [
                            face_material,
                            outline_material
                        ]
                    }
                    Model {
                        id: headMesh
                        objectName: "headMesh"
                        y: 14.5
                        source: "QX01_set/meshes/headMesh.mesh"
                        materials: [
                            hair_material,
                            outline_material,
                            skin_material,
                            hair2_material
                        ]
                    }
                }
                Node {
                    id: shoulderL
                    objectName: "shoulderL"
                    x: 10
                    y: 19.6
                    rotation: Qt.quaternion(0.996195, 0, 0, 0.0871558)
                    scale.x: 1
                    scale.y: 1
                    Node {
                        id: elbowL
                        objectName: "elbowL"
                        y: -11.5
                        Model {
                            id: elbowLMesh
                            objectName: "elbowLMesh"
                            source: "QX01_set/meshes/elbowLMesh.mesh"
                            materials: [
                                top2_material,
                                outline_material,
                                top_material
                            ]
                        }
                        Node {
                            id: handL
                            objectName: "handL"
                            y: -10.4
                            Model {
                                id: handLMesh
                                objectName: "handLMesh"
                                y: -2.2
                                source: "QX01_set/meshes/handLMesh.mesh"
                                materials: [
                                    skin_material,
                                    outline_material
                                ]
                            }
                        }
                    }
                    Model {
                        id: shoulderLMesh
                        objectName: "shoulderLMesh"
                        source: "QX01_set/meshes/shoulderLMesh.mesh"
                        materials: [
                            top_material,
                            outline_material
                        ]
                    }
                }
                Node {
                    id: shoulderR
                    objectName: "shoulderR"
                    x: -10
                    y: 19.6
                    rotation: Qt.quaternion(0.996195, 0, 0, -0.0871558)
                    scale.x: 1
                    scale.y: 1
                    Node {
                        id: elbowR
                        objectName: "elbowR"
                        y: -11.5
                        Model {
                            id: elbowRMesh
                            objectName: "elbowRMesh"
                            source: "QX01_set/meshes/elbowRMesh.mesh"
                            materials: [
                                top2_material,
                                outline_material,
                                top_material
                            ]
                        }
                        Node {
                            id: handR
                            objectName: "handR"
                            y: -10.4
                            Model {
                                id: handRMesh
                                objectName: "handRMesh"
                                y: -2.2
                                source: "QX01_set/meshes/handRMesh.mesh"
                                materials: [
                                    skin_material,
                                    outline_material
                                ]
                            }
                            Node {
                                id: mug
                                objectName: "mug"
                                visible: false      // until a timeline shows it
                                Model {
                                    id: mugMesh
                                    objectName: "mugMesh"
                                    source: "QX01_set/meshes/mugMesh.mesh"
                                    materials: [
                                        mug_material,
                                        outline_material,
                                        white_material
                                    ]
                                }
                            }
                        }
                    }
                    Model {
                        id: shoulderRMesh
                        objectName: "shoulderRMesh"
                        source: "QX01_set/meshes/shoulderRMesh.mesh"
                        materials: [
                            top_material,
                            outline_material
                        ]
                    }
                }
            }
            Node {
                id: hipL
                objectName: "hipL"
                x: 5.2
                y: -1
                Model {
                    id: hipLMesh
                    objectName: "hipLMesh"
                    source: "QX01_set/meshes/hipLMesh.mesh"
                    materials: [
                        pants_material,
                        outline_material
                    ]
                }
                Node {
                    id: kneeL
                    objectName: "kneeL"
                    y: -17
                    Node {
                        id: footL
                        objectName: "footL"
                        y: -16.4
                        Model {
                            id: footLMesh
                            objectName: "footLMesh"
                            y: -2.6
                            z: 2.2
                            source: "QX01_set/meshes/footLMesh.mesh"
                            materials: [
                                feet_material,
                                outline_material
                            ]
                        }
                    }
                    Model {
                        id: kneeLMesh
                        objectName: "kneeLMesh"
                        source: "QX01_set/meshes/kneeLMesh.mesh"
                        materials: [
                            pants_material,
                            outline_material
                        ]
                    }
                }
            }
            Node {
                id: hipR
                objectName: "hipR"
                x: -5.2
                y: -1
                Model {
                    id: hipRMesh
                    objectName: "hipRMesh"
                    source: "QX01_set/meshes/hipRMesh.mesh"
                    materials: [
                        pants_material,
                        outline_material
                    ]
                }
                Node {
                    id: kneeR
                    objectName: "kneeR"
                    y: -17
                    Node {
                        id: footR
                        objectName: "footR"
                        y: -16.4
                        Model {
                            id: footRMesh
                            objectName: "footRMesh"
                            y: -2.6
                            z: 2.2
                            source: "QX01_set/meshes/footRMesh.mesh"
                            materials: [
                                feet_material,
                                outline_material
                            ]
                        }
                    }
                    Model {
                        id: kneeRMesh
                        objectName: "kneeRMesh"
                        source: "QX01_set/meshes/kneeRMesh.mesh"
                        materials: [
                            pants_material,
                            outline_material
                        ]
                    }
                }
            }
            Model {
                id: hipsMesh
                objectName: "hipsMesh"
                source: "QX01_set/meshes/hipsMesh.mesh"
                materials: [
                    pants_material,
                    outline_material
                ]
            }
        }
    }
}
