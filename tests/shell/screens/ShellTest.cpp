/*
 * Gives the shell tests their screens and helpers. The fixture registers recording screen types
 * with QML and writes small templates into a folder, from which the manager builds its screens.
 * Each recording screen logs its steps in static storage, and static hooks let a test act in the
 * middle of a step. Show and Back drive the manager the way a user's actions would and run the
 * frames these need.
 */
#include "shell/screens/ShellTest.h"

#include "shell/dialogs/SharedDialogs.h"

#include <QFile>
#include <QTest>

Task RecordingScreen::OnConnect(Drov::DisplayOption option)
{
    Say(QStringLiteral("connect"));
    if (WhenConnecting) WhenConnecting(this);
    // With a wait between the two entries, a test can tell a screen that was stopped while
    // connecting: it has logged "connect" but never "connected".
    for (int i = 0; i < ConnectFrames; ++i) co_await NextFrame();
    Say(QStringLiteral("connected"));
}

void RecordingScreen::OnShow()
{
    Say(QStringLiteral("show"));
    if (WhenShown) WhenShown(this);
    ScreenBase::OnShow();
}

ShellTest::ShellTest()
{
    // The fixture is built anew for every test, but the types need registering only once in a
    // process.
    static const bool once = [] {
        qmlRegisterType<RecordingScreen>("Tested", 1, 0, "RecordingScreen");
        qmlRegisterType<OtherScreen>("Tested", 1, 0, "OtherScreen");
        return true;
    }();
    Q_UNUSED(once)
    Drov::PlugInDialogs();
    // All of these are static and outlive a test, so they are reset here, or one test's hooks and
    // frame counts would reach into the next.
    RecordingScreen::Log.clear();
    RecordingScreen::ConnectFrames = 2;
    RecordingScreen::WhenConnecting = RecordingScreen::WhenShown = {};
    RecordingScreen::Over = false;
    for (const char *name : {"A", "B", "C"}) AddTemplate(QLatin1StringView(name), QStringLiteral("RecordingScreen {}"));
    AddTemplate(QStringLiteral("Other"), QStringLiteral("OtherScreen {}"));
    AddTemplate(QStringLiteral("LoadingFullScreen"), QStringLiteral("ScreenBase { property int loadingScreenType: 1 }"));
    AddTemplate(QStringLiteral("LoadingIcon"), QStringLiteral("ScreenBase { property int loadingScreenType: 2 }"));
    AddTemplate(QStringLiteral("LoadingTips"), QStringLiteral("ScreenBase { property int loadingScreenType: 3 }"));
    Frames(3);
    Step(.5); // the first half second takes no back key
}

void ShellTest::AddTemplate(const QString &name, const QString &qml)
{
    QFile file(folder.filePath(name + QStringLiteral(".qml")));
    ASSERT_TRUE(file.open(QFile::WriteOnly));
    // The imports are put in front, so callers pass only the root object.
    file.write("import QtQuick\nimport Velmina\nimport Tested\n" + qml.toUtf8());
    templates.Add(name, QUrl::fromLocalFile(file.fileName()));
}

Drov::ScreenBase *ShellTest::Show(const QString &name)
{
    Drov::ScreenBase *shown = nullptr;
    // The manager takes one request in two frames; without this wait, a request made just before
    // would get this one refused.
    Frames(2);
    EXPECT_TRUE(manager.ShowScreen(name, {}, [&](Drov::ScreenBase *screen) { shown = screen; }));
    // The screen arrives through the callback some frames later. If it does not come within two
    // seconds, the test fails and null is returned.
    EXPECT_TRUE(StepUntil([&] { return shown; }, 2));
    Frames(2);
    return shown;
}

void ShellTest::Back()
{
    // A real key event to the window, with Escape in place of the phone's back key, so it takes
    // the same way through the manager as a user's press.
    QTest::keyClick(&window, Qt::Key_Escape);
    Frame();
}
