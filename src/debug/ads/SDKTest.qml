import QtQuick
import QtQuick.Templates as T
import Velmina

// A page of 540 by 960 in the middle of whatever screen there is.
SDKTest {
    id: test

    anchors.fill: parent

    component Words: Label {
        width: parent.width
        horizontalAlignment: Text.AlignHCenter
        font.pixelSize: 30
        color: "white"
    }
    component Lines: ListView {
        width: 500
        clip: true
        delegate: Label {
            required property string modelData
            width: 500
            wrapMode: Text.WrapAnywhere
            font.pixelSize: 20
            color: "white"
            text: modelData
        }
    }
    component Way: SoftButton { anchors.horizontalCenter: parent.horizontalCenter; width: 420; height: 84 }

    InputShield { anchors.fill: parent }
    Rectangle { anchors.fill: parent; color: "#232A3F" }
    Item {
        id: page
        width: 540
        height: 960
        anchors.centerIn: parent
        scale: Math.min(test.width / width, test.height / height)

        Rectangle { objectName: "adTestBack"; x: 20; y: 20; width: 150; height: 60; radius: 16; color: "#46506F"
            Words { anchors.centerIn: parent; text: "＜戻る"; font.pixelSize: 26 }
            TapHandler { onTapped: test.page ? test.Back() : test.Leave() }
        }
        Column { // Title
            visible: test.page === 0
            y: 130
            width: parent.width
            spacing: 26
            Words { text: "ID:" }
            Field {
                anchors.horizontalCenter: parent.horizontalCenter
                width: 460
                text: test.placementID
                onTextEdited: test.placementID = text
            }
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                spacing: 20
                Words { width: 180; text: "TestMode:" }
                Switch { objectName: "testMode"; checked: test.testMode; onToggled: test.testMode = checked }
            }
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                spacing: 20
                Words { width: 180; text: "DebugMode:" }
                Switch { objectName: "debugMode"; checked: test.debugMode; onToggled: test.debugMode = checked }
            }
            Way { objectName: "ad1Button"; text: "Ad1"; onClicked: test.OpenAd1() }
            Way { objectName: "ad2Button"; text: "Ad2"; onClicked: test.OpenAd2() }
            Way { objectName: "infoButton"; text: "INFO"; kind: "quiet"; onClicked: test.OpenInfo() }
        }
        Words { visible: test.page === 0; y: parent.height - 50; font.pixelSize: 25; text: test.version }
        Column { // Ad1, Ad2
            visible: test.page === 1 || test.page === 2
            y: 110
            width: parent.width
            spacing: 18
            Words { font.pixelSize: 25; text: test.modes }
            Words { font.pixelSize: 25; text: "ID:" + test.placementID }
            Way { visible: test.page === 1; objectName: "loadButton"; text: "LOAD"; onClicked: test.Load() }
            Way { visible: test.page === 1; objectName: "showButton"; text: "SHOW"; onClicked: test.Show() }
            Way { visible: test.page === 2; objectName: "loadShowButton"; text: "LOAD & SHOW"; onClicked: test.LoadAndShow() }
            Lines { x: 20; height: 440; model: test.messages }
        }
        Lines { visible: test.page === 4; x: 20; y: 110; height: 830; model: test.infos }
    }
}
