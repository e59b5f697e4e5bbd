import QtQuick

// A long list with few rows, which go round. A row reads its data anew whenever it comes into view.
ListView {
    function init(data) {
        model = data;
        positionViewAtBeginning();
    }

    reuseItems: true
    clip: true
}
