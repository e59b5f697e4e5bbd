import QtQuick
import Velmina

// The ground of a screen: warm paper, on request with faint little signs.
Rectangle {
    id: paper

    property bool signs: false
    readonly property int columns: Math.max(4, Math.ceil(width / 200))

    gradient: Gradient {
        GradientStop { position: 0; color: Theme.paper }
        GradientStop { position: 1; color: Theme.paperDeep }
    }
    clip: signs
    Repeater {
        model: paper.signs ? paper.columns * Math.ceil(paper.height / 190) : 0
        Art {
            required property int index
            readonly property int line: Math.floor(index / paper.columns)
            x: (index % paper.columns) * 200 + (line % 2) * 100 - 30
            y: 40 + line * 190
            width: 74
            height: 74
            rotation: (index * 37) % 50 - 25
            opacity: Theme.dark ? .07 : .16
            name: "UI/footer_" + (index % 2 ? "petcamera_" : "chat_") + Theme.boy + "_1"
        }
    }
}
