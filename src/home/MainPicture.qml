import QtQuick
import Velmina

// He, filling the place from the top. Another picture comes over the one that stands there.
MainScreenController {
    id: main

    property Figure front: one

    onPictureChanged: {
        if (front.name === mainScreenImage) return;
        const next = front.name == "" ? front : front === one ? other : one;
        next.ofTheGame = isDefault;
        next.name = mainScreenImage;
        if (next.ready) show(next); // it was there a moment ago
    }

    function show(figure)
    {
        Drawn();
        figure.middle = Theme.dark ? .5 : Theme.ibe ? .355 : .42;
        if (figure === front) return;
        change.stop();
        front.opacity = 1;
        front.z = 0;
        figure.z = 1;
        front = figure;
        change.start();
    }

    component Figure: Item {
        id: figure

        property url name
        property bool ofTheGame: true
        property real middle // where he stands
        readonly property bool ready: image.status === Image.Ready

        anchors.fill: parent
        onReadyChanged: if (ready) main.show(figure)

        Scenery {
            id: image
            anchors.fill: parent
            source: figure.name
            asynchronous: true
            breath: figure.ofTheGame ? main.breath : .5
            middle: figure.middle
        }
    }

    Figure { id: one }
    Figure { id: other }
    NumberAnimation {
        id: change
        target: main.front
        property: "opacity"
        from: 0
        to: 1
        duration: Theme.motionMood
        onFinished: (main.front === one ? other : one).name = ""
    }
}
