import QtQuick
import Velmina

// Which love pays first; it stands on every shelf.
Label {
    objectName: "remainderText"
    width: 690
    horizontalAlignment: Text.AlignHCenter
    text: Texts.get("11-2-1Description1-text")
    font.pixelSize: 20
    lineHeight: 1.16
    color: Theme.inkSoft
}
