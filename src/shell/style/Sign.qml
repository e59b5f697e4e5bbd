import QtQuick
import Velmina

// One of the small signs (back, close, menu …), in the ink of the look; white on dark.
Art {
    property string sign
    property bool white: Theme.dark

    name: sign ? "UI/ui_icon_" + sign + (white ? "_w" : "?ink=" + String(Theme.ink).slice(1)) : ""
    width: 44
    height: width
}
