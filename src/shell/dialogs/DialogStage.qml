import QtQuick
import Velmina

// The dimmed ground of a dialog, with its sheet swinging in and out in the middle. A sheet that is too tall for the
// window gets smaller.
AnimatedView {
    id: view

    default property alias sheet: holder.data
    property bool dimmed: !parent?.onGround
    property bool low: false // at the foot instead of the middle, and he stays in the light
    readonly property real below: low ? 28 : (area.height - holder.height) / 2
    readonly property real keyboard: {
        if (!InputMethod.visible || !InputMethod.keyboardRectangle.height) return 0
        return Math.max(0, area.height - area.mapFromItem(null, 0, InputMethod.keyboardRectangle.y).y)
    }
    property real lift: keyboard ? Math.max(0, keyboard + 12 - below) : 0 // moves the sheet up
    readonly property real room: area.height - 96

    // A dialog that comes while another one leaves takes its ground over, so that nothing lights up between the two.
    property real taken: 0
    property bool given: false
    readonly property real ground: dimmed && !given ? Math.max(visibility, taken) : 0

    function giveGround()
    {
        const mine = showing ? 0 : ground;
        given = mine > 0;
        return mine;
    }
    onShowingChanged: {
        if (!showing || !dimmed) return;
        given = false;
        const around = parent?.parent?.children;
        for (let i = 0; i < (around?.length ?? 0); ++i)
            if (around[i] !== parent && around[i].dialogUiView?.giveGround) taken = Math.max(taken, around[i].dialogUiView.giveGround());
    }
    onShown: taken = 0

    anchors.fill: parent
    showTime: Theme.motionDialogIn
    hideTime: Theme.motionDialogOut

    InputShield {
        anchors.fill: parent
    }
    Rectangle {
        anchors.fill: parent
        opacity: view.ground
        gradient: Gradient {
            GradientStop { position: 0; color: Qt.alpha(Theme.scrim, Theme.scrim.a * (view.low ? .3 : 1)) }
            GradientStop { position: .7; color: Theme.scrim }
        }
    }
    CanvasSafeArea {
        id: area

        Item {
            id: holder
            x: (parent.width - width) / 2
            y: parent.height - height - view.below - view.lift + (1 - view.motion) * (view.showing ? 60 : 26)
            width: childrenRect.width
            height: childrenRect.height
            transformOrigin: view.low ? Item.Bottom : Item.Center
            scale: (view.showing ? .82 + .18 * view.motion : .94 + .06 * view.motion) * Math.min(1, view.room / Math.max(1, height))
            opacity: Math.min(1, view.visibility * 2.2)
        }
    }
}
