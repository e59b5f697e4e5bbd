import QtQuick
import QtQuick3D

PrincipledMaterial {
    baseColor: "#54383a"
    lighting: PrincipledMaterial.NoLighting
    cullMode: Material.BackFaceCulling
}
