import QtQuick

// A picture of the game by "<group>/<name>".
Image {
    property string name

    source: name ? "image://art/" + name : ""
    fillMode: Image.PreserveAspectFit
    mipmap: true
}
