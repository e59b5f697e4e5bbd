import QtQuick
import Velmina

// Banners, one at a time, with a dot for each.
BannarListView {
    id: carousel

    width: 670
    height: 188
    pressed: view.dragging || view.held
    onGoToNextBannar: view.incrementCurrentIndex()
    onPanelsChanged: view.currentIndex = 0

    Carousel {
        id: view
        objectName: "bannerView"

        property bool held: false

        width: parent.width
        height: 152
        gap: 20
        model: carousel.panels
        interactive: carousel.dots > 1
        delegate: MouseArea {
            id: panel

            required property int index
            required property string modelData

            objectName: "banner" + index
            width: carousel.width
            height: view.height
            onPressedChanged: view.held = pressed
            onClicked: carousel.onClickBanner(index)

            Pic {
                anchors.fill: parent
                source: panel.modelData
                scale: panel.pressed ? .975 : 1
                Behavior on scale { NumberAnimation { duration: Theme.motionTap } }
            }
        }
    }
    Dots {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 162
        visible: carousel.dots > 0
        count: carousel.dots
        current: carousel.dots ? view.currentIndex % carousel.dots : 0
    }
}
