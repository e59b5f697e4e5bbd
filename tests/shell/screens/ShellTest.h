#pragma once
// The canvas with its screen manager, and screens that write down what happens to them.
#include "shell/screens/ScreenManager.h"
#include "support/Harness.h"

#include <QTemporaryDir>

class RecordingScreen : public Drov::ScreenBase {
    Q_OBJECT
public:
    using ScreenBase::ScreenBase;
    static inline QStringList Log;
    static inline int ConnectFrames = 2;
    static inline std::function<void(RecordingScreen *)> WhenConnecting, WhenShown;
    static inline bool Over = false;

    bool LiesOver() const override { return Over; }
    Task OnConnect(Drov::DisplayOption option) override;
    void OnShow() override;
    void OnBeforeUnload() override { Say(QStringLiteral("unload")); }
    void OnAndroidBackButtonPressed() override { Say(QStringLiteral("back")); }
    void OnUpdate() override { ++Updates; }
    int Updates = 0;

private:
    void Say(const QString &what) { Log << objectName().section(u'(', 0, 0) + u' ' + what; }
};

class OtherScreen : public RecordingScreen {
    Q_OBJECT
public:
    using RecordingScreen::RecordingScreen;
};

class ShellTest : public Harness {
public:
    ShellTest();
    // A template made of this text, with the parts of the game and the screens above at hand.
    void AddTemplate(const QString &name, const QString &qml);
    void Frames(int count)
    {
        while (count-- > 0) Frame();
    }
    Drov::ScreenBase *Show(const QString &name); // through the manager, to its end
    void Back();

    QTemporaryDir folder;
    GameCanvas *canvas = GameCanvas::Open(window, templates);
    Drov::ScreenManager manager{*canvas, templates};
};
