import QtQuick
import Velmina

// A text of the game: it breaks where one takes a breath, and its colour tags count.
Label {
    property string words
    readonly property string laid: Breaths.lay(words, width / font.pixelSize, true)
    readonly property bool coloured: Coloured.has(words)

    text: coloured ? Coloured.styled(laid) : laid
    textFormat: coloured ? Text.StyledText : Text.PlainText
    wrapMode: Text.Wrap
    lineHeight: 1.14
}
