import QtQuick

// Gives others the size that one item has when the page is made.
Item {
    property bool isEnabled: false
    property Item referenceRectTransform
    property var targetRectTransforms: [] // {target, copyWidth, copyHeight}

    Component.onCompleted: {
        if (!isEnabled || !referenceRectTransform) return;
        for (const { target, copyWidth, copyHeight } of targetRectTransforms) {
            if (copyWidth) target.width = referenceRectTransform.width;
            if (copyHeight) target.height = referenceRectTransform.height;
        }
    }
}
