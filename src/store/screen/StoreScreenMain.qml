import QtQuick
import Velmina

// He keeps the shop. On the menu he stands behind the counter; each door leads to one shelf.
StoreScreenMain {
    id: shop

    readonly property bool law: page === "Regulation"
    readonly property bool shelf: page && !law && page !== "History"

    webView: web

    StoreRoom {
        anchors.fill: parent
        goods: !shop.page
        awning: area.y + 126
        wall: shop.page ? height : area.y + menu.counter
    }
    CanvasSafeArea {
        id: area

        StoreMenu {
            id: menu
            anchors.fill: parent
            visible: !shop.page
            store: shop
            sides: area.x
        }
        Loader {
            anchors.fill: parent
            active: shop.shelf
            sourceComponent: StorePage { store: shop; sides: area.x }
        }
        Loader {
            anchors.fill: parent
            active: shop.page === "History"
            sourceComponent: StoreHistory { store: shop; foot: shop.height - area.y - area.height }
        }
        StoreReminder {
            visible: shop.law
            anchors.horizontalCenter: parent.horizontalCenter
            y: 178
        }
        Card {
            objectName: "webViewParentObj"
            visible: shop.law
            x: 20
            y: 252
            width: 710
            height: parent.height - y - 20
            radius: 44
            raised: true
            WebPage {
                id: web
                anchors.fill: parent
                anchors.margins: 22
                onFailed: shop.OnPageError()
            }
            Column {
                visible: shop.reloadButton
                anchors.centerIn: parent
                spacing: 28
                Label { anchors.horizontalCenter: parent.horizontalCenter; text: Texts.get("Common-PageNotLoaded-text"); color: Theme.inkSoft }
                SignButton { objectName: "reloadButton"; anchors.horizontalCenter: parent.horizontalCenter; width: 110; sign: "refresh"; onClicked: shop.ReloadRegulation() }
            }
        }
        TopBar {
            title: shop.headerText
            onBackTapped: shop.OnBackButtonPressed()
            Card {
                objectName: "mainPlate"
                visible: !shop.law && shop.page !== "History"
                anchors.verticalCenter: parent?.verticalCenter
                width: 306
                height: 60
                radius: 30
                Coin { objectName: "freeLovePlate"; x: 2; y: 3; width: 148; art: "currency_free_love"; amount: Purse.freeLove; enabled: false }
                Coin { objectName: "paidLovePlate"; x: 152; y: 3; width: 148; art: "currency_paid_love"; amount: Purse.paidLove; enabled: false }
            }
            SignButton {
                objectName: "purchaseHistoryButton"
                visible: !shop.law && shop.page !== "History"
                sign: "log"
                kind: "card"
                width: 64
                onClicked: shop.OnPurchaseHistoryPressed()
            }
        }
    }
}
