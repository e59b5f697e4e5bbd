import QtQuick
import Velmina

CommonDialogBlockInput {
    InputShield {
        anchors.fill: parent
    }
}
