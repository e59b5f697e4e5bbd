import QtQuick
import Velmina

// Who it is about looks over the edge of the sheet: "him" and "pet" as they are now, "yami" for his dark side, "box" for
// what is not there yet, or any picture. What he has for her lies beside him.
Item {
    id: band

    property string name
    property string icon
    property string plate
    readonly property string picture: {
        const pet = "2DPetImages/pet_0" + (Theme.ibe ? 1 : 0)
        const him = "2DCharacterImages/character_" + Theme.boy
        const known = { him: him + (Theme.dark ? "_y" : "_wave"), yami: him + "_y", pet: pet + "_01", box: pet + "_box" }
        return known[name] ?? name
    }
    readonly property bool tall: picture.startsWith("2DCharacterImages/character")
    readonly property real above: tall ? 140 : 0 // how far he stands out of the sheet
    property real rise

    anchors.fill: parent
    implicitHeight: tall ? 300 : 230
    NumberAnimation on rise { from: 0; to: 1; duration: 460; easing.type: Easing.OutBack; easing.overshoot: 1.1 }

    Item {
        y: -400
        width: parent.width
        height: parent.height + 400
        clip: true // he ends where the band ends

        Art {
            visible: band.icon
            x: (parent.width - width) / 2
            y: parent.height - (band.tall ? 540 : 400) // they come from behind his head
            width: 620
            height: 620
            opacity: (Theme.dark ? .45 : 1) * Math.min(1, band.rise)
            name: band.icon ? "UI/gift_rays" : ""
        }
        Art {
            objectName: "figure"
            x: (parent.width - width) / 2
            y: parent.height - height * band.rise
            width: band.tall ? 330 : 250
            height: band.tall ? 440 : 250
            verticalAlignment: Image.AlignBottom
            name: band.picture
        }
    }
    ItemPlace {
        visible: band.icon
        x: parent.width - 182
        y: parent.height - 142
        width: 160
        rotation: 8
        icon: band.icon
        plate: band.plate
    }
}
