import QtQuick
import Velmina

// Her balances, which follow by themselves. Rings and chains can be tapped where love is exchanged for them.
Grid {
    id: wallet

    property bool exchanges: false
    property bool love: true
    property bool points: true // rings and chains
    signal exchange(int money)

    columns: 4
    columnSpacing: 8
    rowSpacing: 8

    Coin {
        objectName: "ringButton"
        visible: wallet.points
        art: "currency_ring"
        amount: Purse.ring
        enabled: wallet.exchanges
        onClicked: wallet.exchange(Enums.InGameMoney.Ring)
    }
    Coin {
        objectName: "chainButton"
        visible: wallet.points
        art: "currency_chain"
        amount: Purse.chain
        enabled: wallet.exchanges
        onClicked: wallet.exchange(Enums.InGameMoney.Chain)
    }
    Coin {
        objectName: "freeLove"
        visible: wallet.love
        art: "currency_free_love"
        amount: Purse.freeLove
        enabled: false
    }
    Coin {
        objectName: "paidLove"
        visible: wallet.love
        art: "currency_paid_love"
        amount: Purse.paidLove
        enabled: false
    }
}
