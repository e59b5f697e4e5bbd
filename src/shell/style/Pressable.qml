import QtQuick
import Velmina

// Anything that gives way under the finger.
AnimatedButton {
    se: Se.Select
    scale: 1 - press * (1 - Theme.motionTapScale)
}
