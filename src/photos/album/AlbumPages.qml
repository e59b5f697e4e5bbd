import QtQuick
import Qt.labs.qmlmodels
import Velmina

// The pages of the book, one below the other.
ListView {
    id: list

    property AppGalleryManager gallery

    objectName: "albumList"
    clip: true
    reuseItems: true
    cacheBuffer: 700
    model: gallery?.albumList.rows ?? null
    header: Item { // he sits on the first prints and goes with them
        z: 2
        width: 750
        height: 194
        Art {
            visible: list.count
            x: 678 - width
            y: 4
            width: height * (Theme.ibe ? 286 / 400 : 253 / 400)
            height: 264
            name: "2DCharacterImages/mini_" + Theme.boy
        }
    }
    delegate: DelegateChooser {
        role: "kind"
        DelegateChoice { roleValue: "date"; AlbumDatePanel {} }
        DelegateChoice { AlbumItemGroup { gallery: list.gallery } }
    }
}
