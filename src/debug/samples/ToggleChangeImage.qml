import QtQuick
import QtQuick.Templates as T

// The toggle's own background gives way to what it shows while it is on.
Item {
    id: companion

    property T.AbstractButton toggle

    Binding {
        when: companion.toggle?.background ?? false
        target: companion.toggle?.background ?? null
        property: "visible"
        value: !companion.toggle?.checked
    }
}
