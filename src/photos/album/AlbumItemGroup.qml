import QtQuick
import Velmina

// A line of up to four prints. All four places are always there, so that nothing is built while the album scrolls.
Item {
    id: group

    required property var row
    property AppGalleryManager gallery
    property bool kept: false // out of sight, for the next line that comes
    readonly property int free: 4 - row.files.length
    readonly property var stickers: ({
        oru: ["01_02_01", "01_03_04", "01_02_07", "01_01_03"], oruYami: ["01_02_08", "01_03_03", "01_02_03"],
        ibe: ["02_06_01", "02_07_04", "02_06_07", "02_05_07"], ibeYami: ["02_06_08", "02_07_03", "02_06_03"]})[Theme.mode]

    ListView.onPooled: kept = true
    ListView.onReused: kept = false
    width: 750
    height: row.last ? 334 : 296
    Art { // a sticker where a line has room left
        visible: group.free
        x: 722 - group.free * 88 - width / 2 + 6
        y: 138 - height / 2
        width: Math.min(248, group.free * 176 - 4)
        height: width
        rotation: group.row.sticker % 2 ? -6 : 7
        name: group.free ? "2DStamps/stamp_" + group.stickers[(group.row.sticker + 3) % group.stickers.length] : ""
        asynchronous: true
    }
    Repeater {
        model: 4
        AlbumItem {
            required property int index
            readonly property var file: group.row.files[index]
            objectName: file && !group.kept ? "albumItem_" + file.full : ""
            visible: file !== undefined
            x: 28 + index * 177
            source: file?.source ?? ""
            rotation: [-1.6, 1.2, -.6, 1.8][index]
            number: file && group.gallery ? group.gallery.albumList.selected.indexOf(file.name) + 1 : 0
            home: file !== undefined && file.full === group.gallery?.homeImage
            quick: group.gallery?.isSelectMode ?? false
            onClicked: group.gallery.PressAlbumItem(file.name)
            onDamaged: group.gallery?.DropThumbnail(file.name)
        }
    }
}
