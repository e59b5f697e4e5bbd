import QtQuick
import QtQuick3D
import Velmina

// A model that ships with the app, by its name.
Loader3D {
    id: loader

    property string name
    property Material bakedMaterial // for rooms: their light is part of it

    source: RoomStage.model(name)
    onLoaded: if (bakedMaterial) item.bakedMaterial = Qt.binding(() => loader.bakedMaterial)
}
