import QtQuick
import Velmina

// The texts of a dialog, all in its middle: "heading" says what it is about, "soft" what may be skipped.
RichLabel {
    property string kind

    visible: words
    width: parent?.width ?? 0
    horizontalAlignment: Text.AlignHCenter
    font.pixelSize: kind === "heading" ? Theme.typeHeading : kind === "soft" ? 25 : Theme.typeBody
    font.weight: kind === "heading" ? Font.Black : Font.Medium
    color: kind === "soft" ? Theme.inkSoft : Theme.ink
}
