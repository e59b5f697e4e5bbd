import QtQuick
import Velmina

// He and his pet, standing behind the lower edge. `away` is how far he has slid out: -1 left, 0 here, 1 right.
Item {
    id: portrait

    property string pictures: "oru"
    property string pet: "00"
    property string mood: "normal"
    readonly property var moods: ["normal", "happy", "shy"]
    property real away: 0
    readonly property real headTop: 174 + Math.max(0, height - 792) * .1
    readonly property real zoom: Math.max(.76, (height + 24 - headTop) / 1042) // his picture ends at his knees

    visible: Math.abs(away) < 1

    Flipbook {
        id: he
        x: portrait.width / 2 - 446 * portrait.zoom + portrait.away * portrait.width
        y: portrait.headTop - 158 * portrait.zoom
        width: 900 * portrait.zoom
        height: 1200 * portrait.zoom
        names: Array.from(portrait.moods, mood => "ScenarioFigures/stand_" + portrait.pictures + "_" + mood)
        current: portrait.moods.indexOf(portrait.mood)
        rotation: portrait.away * 5
        property real breath: 1
        property real jump: 0
        transform: [
            Scale { origin.x: he.width / 2; origin.y: he.height; xScale: 2 - he.breath; yScale: he.breath },
            Translate { y: -he.jump }
        ]
        SequentialAnimation {
            running: portrait.visible
            loops: Animation.Infinite
            NumberAnimation { target: he; property: "breath"; to: 1.012; duration: 1500; easing.type: Easing.InOutSine }
            NumberAnimation { target: he; property: "breath"; to: 1; duration: 1700; easing.type: Easing.InOutSine }
        }
        onCurrentChanged: hop.restart()
        SequentialAnimation {
            id: hop
            NumberAnimation { target: he; property: "jump"; to: 26; duration: 110; easing.type: Easing.OutQuad }
            NumberAnimation { target: he; property: "jump"; to: 0; duration: 260; easing.type: Easing.OutBounce }
        }
    }
    Art {
        id: animal
        x: portrait.width - 212 + portrait.away * portrait.width * 1.35
        y: portrait.height - height + 16
        width: 190
        height: 190
        name: "2DPetImages/pet_" + portrait.pet + "_01"
        transformOrigin: Item.Bottom
        SequentialAnimation on scale {
            running: portrait.visible
            loops: Animation.Infinite
            PauseAnimation { duration: 1900 }
            NumberAnimation { to: 1.05; duration: 130; easing.type: Easing.OutQuad }
            NumberAnimation { to: 1; duration: 420; easing.type: Easing.OutBounce }
        }
    }
}
