import QtQuick
import Velmina

// The whole screen while the game loads: his pet runs, the letters wave, and a bar shows how far a download is.
// The upper half leaves room for tips.
LoadingScreenMain {
    id: screen

    property bool ill: false
    property bool logo: true
    readonly property bool night: ill || Theme.dark
    readonly property var colors: Theme.themes[(Theme.ibe ? "ibe" : "oru") + (night ? "Yami" : "")]

    loadingScreenType: Enums.LoadingScreenType.FullScreen
    runningAnimal: pet
    nowLoading: letters

    InputShield { anchors.fill: parent }
    Rectangle {
        anchors.fill: parent
        gradient: Gradient {
            GradientStop { position: 0; color: screen.colors.paper }
            GradientStop { position: 1; color: screen.colors.paperDeep }
        }
    }
    // Hearts that rise like bubbles; in the ill mood they sink.
    Repeater {
        model: 9
        Art {
            id: heart
            required property int index
            readonly property real from: screen.ill ? -80 : screen.height + 40
            readonly property real to: screen.ill ? screen.height + 40 : -80
            x: screen.width * ((index * 37) % 100) / 100
            width: (screen.ill ? 50 : 34) + (index * 13) % 40
            height: width
            rotation: (index * 47) % 60 - 30
            opacity: screen.ill ? .5 : screen.night ? .2 : .35
            name: screen.ill ? "2DStoreMerchandiseIcons/yami_effect_002" : "UI/ui_love_001"

            SequentialAnimation on y {
                loops: Animation.Infinite
                NumberAnimation { from: heart.from + (heart.to - heart.from) * ((heart.index * 29) % 100) / 100; to: heart.to; duration: 13000 * (1 - ((heart.index * 29) % 100) / 100) }
                NumberAnimation { from: heart.from; to: heart.to; duration: 13000 }
            }
        }
    }
    Art {
        visible: screen.logo
        anchors.horizontalCenter: parent.horizontalCenter
        y: screen.height / 2 - 400
        width: 520
        height: 207
        name: screen.night ? "Title/logo_velmina_yami" : "Title/logo_velmina"
    }

    // A soft light behind him.
    Repeater {
        model: 3
        Rectangle {
            id: light
            required property int index
            x: (screen.width - width) / 2
            y: screen.height / 2 + 140 - height / 2
            width: 560 - index * 90
            height: width
            radius: width / 2
            color: screen.ill ? screen.colors.accent : "white"
            opacity: screen.night ? .05 : .26
            SequentialAnimation on scale {
                loops: Animation.Infinite
                NumberAnimation { to: 1.05; duration: 1300 + light.index * 200; easing.type: Easing.InOutSine }
                NumberAnimation { to: .97; duration: 1300 + light.index * 200; easing.type: Easing.InOutSine }
            }
        }
    }

    // The ground under the pet's feet passes by, or is the bar.
    Item {
        visible: !screen.loadingBarShown
        anchors.horizontalCenter: parent.horizontalCenter
        y: screen.height / 2 + 268
        width: 460
        height: 10
        clip: true
        Repeater {
            model: 6
            Rectangle {
                id: dash
                required property int index
                width: 64
                height: 10
                radius: 5
                color: screen.colors.accent
                opacity: .35
                NumberAnimation on x { loops: Animation.Infinite; from: dash.index * 100 - 64; to: dash.index * 100 - 164; duration: 420 }
            }
        }
    }
    Rectangle {
        visible: screen.loadingBarShown
        anchors.horizontalCenter: parent.horizontalCenter
        y: screen.height / 2 + 262
        width: 540
        height: 34
        radius: 17
        color: screen.colors.card
        border.width: 4
        border.color: screen.colors.line

        ProgressBar {
            objectName: "loadingBar"
            anchors.centerIn: parent
            width: parent.width - 16
            height: 18
            color: "transparent"
            fill: screen.colors.accent
            value: screen.loadingBarFill
            glides: false
        }
        Label {
            objectName: "loadingPercent"
            anchors.right: parent.right
            anchors.rightMargin: 8
            y: -50
            text: screen.loadingPercent
            font.pixelSize: 30
            font.weight: Font.Black
            color: screen.colors.ink
        }
    }

    LoadingScreenRunningAnimalAnimtion {
        id: pet
        anchors.fill: parent
        loadingIcon: picture
        catSprites: Array.from([1, 2, 3, 4, 5, 6], i => "LoadingTips/tips_01_01_0" + i)
        chinchillaSprites: Array.from([1, 2, 3, 4, 5, 6], i => "LoadingTips/tips_02_01_0" + i)
        catPosOnLoadingBar: Qt.point(-20, -164)
        catPosWithOutLoadingBar: Qt.point(0, -160)
        chinchillaPosOnLoadingBar: Qt.point(-20, -164)
        chinchillaPosWithOutLoadingBar: Qt.point(0, -160)
        timeBetweenFrame: 1 / 12

        Flipbook {
            id: picture
            width: 340
            height: 255
            mirror: true
            names: pet.frames
            current: pet.frame
        }
    }
    LoadingScreenNowLoadingAnimation {
        id: letters
        anchors.fill: parent
        nowLoadingParent: line
        yPosWithLoadingBar: -372
        yPosWithNoLoadingBar: -352
        waveIntensity: 22
        baseY: 0

        Row {
            id: line
            Repeater {
                model: "NowLoading".split("")
                Label {
                    required property string modelData
                    required property int index
                    text: modelData
                    leftPadding: index === 3 ? 18 : 3
                    font.pixelSize: 48
                    font.weight: Font.Black
                    color: screen.colors.inkAccent
                }
            }
        }
    }
}
