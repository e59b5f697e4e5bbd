import QtQuick
import Velmina

// A web page in a rectangle. The browser behind it is a package of its own and may be missing: then every page fails.
WebFrame {
    id: frame

    readonly property bool loading: browser.status === Loader.Loading || (browser.item?.loading ?? false)

    onLoadAsked: address => {
        if (browser.status === Loader.Error)
            frame.failed(-1, "no browser")
        else if (browser.item)
            browser.item.open(frame.Dressed(address, Theme.mode))
        else
            browser.active = true
    }

    Rectangle {
        anchors.fill: parent
        color: Theme.paper
        LoadingSpinner {
            anchors.centerIn: parent
            visible: frame.loading && frame.open
        }
    }
    Loader {
        id: browser
        anchors.fill: parent
        active: false
        visible: frame.open
        opacity: frame.loading ? 0 : 1 // a page that is not visible would not load
        source: "WebBrowser.qml"
        onLoaded: frame.loadAsked(frame.address) // again, now that somebody hears it
        onStatusChanged: if (status === Loader.Error) frame.failed(-1, "no browser")
    }
    Connections {
        target: browser.item
        function onFailed(code, message) { frame.failed(code, message) }
    }
}
