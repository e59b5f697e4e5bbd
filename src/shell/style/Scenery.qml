import QtQuick
import Velmina

// He and where he is, filling the place from the top. In a wide window he keeps his size and his room goes on around him.
Item {
    id: scenery

    property alias source: image.source
    property alias status: image.status
    property alias asynchronous: image.asynchronous
    property real sky: 0       // so far down the picture begins; what lies above it goes on, too
    property real breath: .5   // from 0 to 1
    property real middle: .5   // where he stands in the picture
    readonly property bool drawn: GraphicsInfo.api !== GraphicsInfo.Software

    Image {
        id: image
        anchors.fill: parent
        fillMode: Image.PreserveAspectCrop
        verticalAlignment: Image.AlignTop
        mipmap: true
        visible: !scenery.drawn
    }
    Loader {
        anchors.fill: parent
        active: scenery.drawn && image.status === Image.Ready
        sourceComponent: ShaderEffect {
            readonly property var source: image
            readonly property real breath: scenery.breath
            readonly property real middle: scenery.middle
            readonly property real zoom: Math.max(Math.min(width, 750) / image.implicitWidth, (height - scenery.sky) / image.implicitHeight)
            readonly property size part: Qt.size(width / zoom / image.implicitWidth, height / zoom / image.implicitHeight)
            readonly property rect crop: Qt.rect((1 - part.width) / 2, -scenery.sky / zoom / image.implicitHeight, part.width, part.height)
            fragmentShader: "qrc:/shaders/shell/style/scenery.frag.qsb"
        }
    }
}
