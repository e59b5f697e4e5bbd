import QtQuick
import Velmina

FooterScreen {
    id: footer

    TabBar {
        id: bar
        anchors.horizontalCenter: parent.horizontalCenter
        y: footer.height - height
        transform: Translate {
            y: footer.aside ? bar.height + 60 : 0
            Behavior on y { NumberAnimation { duration: Theme.motionDialogIn; easing.type: Easing.OutCubic } }
        }
        width: Math.max(750, footer.width)
        safeBottom: footer.height - safe.y - safe.height
        current: footer.tab
        badges: footer.badges
        onTouched: index => footer.Press(index)
    }
    CanvasSafeArea { id: safe }
}
