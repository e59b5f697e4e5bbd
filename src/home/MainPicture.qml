import QtQuick
import Velmina

// He, filling the place from the top.
MainScreenController {
    id: main

    readonly property bool drawn: isDefault && GraphicsInfo.api !== GraphicsInfo.Software

    Image {
        id: image
        anchors.fill: parent
        source: main.mainScreenImage
        asynchronous: true
        fillMode: Image.PreserveAspectCrop
        verticalAlignment: Image.AlignTop
        mipmap: true
        visible: !main.drawn
        opacity: status === Image.Ready ? 1 : 0
        Behavior on opacity { NumberAnimation { duration: Theme.motionSlide } }
    }
    Loader {
        anchors.fill: parent
        active: main.drawn && image.status === Image.Ready
        sourceComponent: ShaderEffect {
            readonly property var source: image
            readonly property real breath: main.breath
            readonly property real middle: Theme.ibe && !Theme.dark ? .355 : Theme.dark ? .5 : .42
            readonly property real zoom: Math.max(width / image.implicitWidth, height / image.implicitHeight)
            readonly property size part: Qt.size(width / zoom / image.implicitWidth, height / zoom / image.implicitHeight)
            readonly property rect crop: Qt.rect((1 - part.width) / 2, 0, part.width, part.height)
            fragmentShader: "qrc:/shaders/home/breathe.frag.qsb"
            NumberAnimation on opacity { from: 0; to: 1; duration: Theme.motionSlide }
        }
    }
}
