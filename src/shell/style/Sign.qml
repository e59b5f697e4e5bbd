import QtQuick
import Velmina

// One of the small signs (back, close, menu …), dark on light and white on dark.
Art {
    property string sign
    property bool white: Theme.dark

    name: sign ? "UI/ui_icon_" + sign + (white ? "_w" : "") : ""
    width: 44
    height: width
}
