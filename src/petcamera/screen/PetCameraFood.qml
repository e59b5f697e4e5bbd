import QtQuick
import Velmina

// Opens her store of food.
PetCameraTool {
    label: Texts.get("7-1-1PetCameraFood-text")
    Art { anchors.centerIn: parent; width: 76; height: 76; name: "2DStoreMerchandiseIcons/item_0" + (Theme.ibe ? 18 : 16) }
}
