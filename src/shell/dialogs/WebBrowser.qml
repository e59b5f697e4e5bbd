import QtQuick
import QtWebEngine
import Velmina

// Loaded only when a page is shown.
Item {
    id: browser

    property bool loading: true
    signal failed(int code, string message)

    function open(address) {
        if (String(view.url) === address) view.reload()
        else view.url = address
    }

    WebEngineView {
        id: view
        // The page is laid out for a phone's width, whatever the window's size.
        anchors.fill: parent
        settings.showScrollBars: false
        backgroundColor: Theme.paper // until a page has drawn its own
        zoomFactor: Math.max(.25, Math.min(5, width / 375))
        onLoadingChanged: request => {
            browser.loading = request.status === WebEngineView.LoadStartedStatus
            if (request.status === WebEngineView.LoadFailedStatus)
                browser.failed(request.errorCode, request.errorString)
        }
        onNavigationRequested: request => {
            if (!/^https?:/.test(String(request.url))) request.action = WebEngineNavigationRequest.IgnoreRequest
        }
        onNewWindowRequested: request => view.url = request.requestedUrl
        onContextMenuRequested: request => request.accepted = true
    }
}
