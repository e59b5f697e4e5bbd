import QtQuick
import Velmina

// A web page in a rectangle. The browser behind it is a package of its own and may be missing: then every page fails.
WebFrame {
    id: frame

    readonly property bool loading: browser.item?.loading ?? true
    property bool missed: false

    onFailed: missed = true
    onLoadAsked: address => {
        missed = false
        if (browser.status === Loader.Error)
            frame.failed(-1, "no browser")
        else if (browser.item)
            browser.item.open(frame.Dressed(address, Theme.mode))
        else
            browser.active = true
    }

    Timer { // a dead line says nothing
        interval: 20000
        running: frame.open && frame.loading && !frame.missed
        onTriggered: frame.failed(-1, "no answer")
    }
    Rectangle {
        anchors.fill: parent
        color: Theme.paper
        Column { // stands there from the start: the browser takes its time, and nothing moves meanwhile
            visible: !frame.missed && browser.opacity < 1
            anchors.centerIn: parent
            spacing: 12
            Art {
                anchors.horizontalCenter: parent.horizontalCenter
                width: 260
                height: 260
                name: "2DPetImages/pet_0" + (Theme.ibe ? 1 : 0) + "_box"
            }
            Label {
                anchors.horizontalCenter: parent.horizontalCenter
                text: Texts.get("Common-PageOnItsWay-text")
                font.weight: Font.Bold
                color: Theme.inkSoft
            }
        }
    }
    Loader {
        id: browser
        anchors.fill: parent
        active: false
        visible: frame.open
        opacity: frame.loading ? 0 : 1 // a page that is not visible would not load
        Behavior on opacity {
            SequentialAnimation {
                PauseAnimation { duration: 120 } // until it has been drawn
                NumberAnimation { duration: 200 }
            }
        }
        source: "WebBrowser.qml"
        onLoaded: frame.loadAsked(frame.address) // again, now that somebody hears it
        onStatusChanged: if (status === Loader.Error) frame.failed(-1, "no browser")
    }
    Connections {
        target: browser.item
        function onFailed(code, message) { frame.failed(code, message) }
    }
}
