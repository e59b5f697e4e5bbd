import QtQuick
import Velmina

// The next episode of the main story, which is still being written.
Card {
    id: panel

    required property var row

    x: Theme.spaceEdge
    width: 750 - 2 * Theme.spaceEdge
    height: 176
    radius: 42
    flat: true
    color: Theme.dark ? Theme.tint : Qt.alpha(Theme.card, .6)

    Art {
        x: 60
        y: 6
        width: 170
        height: 170
        name: Theme.ibe ? "2DPetImages/pet_01_box" : "2DPetImages/pet_00_box"
    }
    StoryNumber {
        x: 290
        y: 26
        number: panel.row.number
        weight: Font.Bold
        color: Theme.inkSoft
    }
    Label {
        objectName: "episodeName"
        x: 290
        y: 58
        text: panel.row.title
        font.pixelSize: 40
        font.weight: Font.Black
        color: Theme.inkAccent
    }
    StoryPrice {
        x: 288
        y: 112
        cost: panel.row.cost
    }
}
