import QtQuick
import QtQuick.Templates as T

// Shows one thing while the toggle is on and another while it is off.
Item {
    id: companion

    property T.AbstractButton toggle
    property Item onObject
    property Item offObject
    readonly property bool on: toggle?.checked ?? false

    Binding { when: companion.onObject; target: companion.onObject; property: "visible"; value: companion.on }
    Binding { when: companion.offObject; target: companion.offObject; property: "visible"; value: !companion.on }
}
