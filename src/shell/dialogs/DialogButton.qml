import QtQuick
import Velmina

// Two of them share the foot of the sheet, one alone stands in its middle.
SoftButton {
    readonly property int all: parent?.visibleChildren.length ?? 1

    width: all > 1 ? 271 : 330
}
