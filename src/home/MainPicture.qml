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
        readonly property bool drawn: ofTheGame && GraphicsInfo.api !== GraphicsInfo.Software
        readonly property bool ready: image.status === Image.Ready

        anchors.fill: parent
        onReadyChanged: if (ready) main.show(figure)

        Image {
            id: image
            anchors.fill: parent
            source: figure.name
            asynchronous: true
            fillMode: Image.PreserveAspectCrop
            verticalAlignment: Image.AlignTop
            mipmap: true
            visible: !figure.drawn
        }
        Loader {
            anchors.fill: parent
            active: figure.drawn && figure.ready
            sourceComponent: ShaderEffect {
                readonly property var source: image
                readonly property real breath: main.breath
                readonly property real middle: figure.middle
                readonly property real zoom: Math.max(width / image.implicitWidth, height / image.implicitHeight)
                readonly property size part: Qt.size(width / zoom / image.implicitWidth, height / zoom / image.implicitHeight)
                readonly property rect crop: Qt.rect((1 - part.width) / 2, 0, part.width, part.height)
                fragmentShader: "qrc:/shaders/home/breathe.frag.qsb"
            }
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
