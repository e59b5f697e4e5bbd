import QtQuick
import Velmina

// Which love pays first; it stands on every shelf.
Label {
    property StoreScreenMain store

    objectName: "remainderText"
    width: 690
    horizontalAlignment: Text.AlignHCenter
    text: store.texts.reminder
    font.pixelSize: 20
    lineHeight: 1.16
    color: Theme.inkSoft
}
