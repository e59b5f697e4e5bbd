import QtQuick
import Velmina

// containmentMask: FingerArea { around: toggle }     lets a small control that is no AnimatedButton take taps as far around as one
QtObject {
    property Item around

    function contains(point: point): bool
    {
        const x = Math.max(0, Theme.spaceTap - around.width) / 2, y = Math.max(0, Theme.spaceTap - around.height) / 2;
        return point.x >= -x && point.x <= around.width + x && point.y >= -y && point.y <= around.height + y;
    }
}
