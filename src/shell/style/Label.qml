import QtQuick
import Velmina

// Text is drawn as it is, never read as markup: it may come from her, from him or from the server.
Text {
    font.weight: Font.Medium
    font.pixelSize: Theme.typeBody
    color: Theme.ink
    textFormat: Text.PlainText
    renderType: Text.QtRendering
}
