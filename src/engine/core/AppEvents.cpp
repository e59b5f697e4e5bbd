#include "engine/core/AppEvents.h"

#include <QGuiApplication>
#include <QThread>
#include <cstdlib>

AppEvents &AppEvents::Get()
{
    static AppEvents events;
    return events;
}

void AppEvents::SetPaused(bool on)
{
    if (paused == on) return;
    paused = on;
    (on ? Paused : Resumed)();
}

void AppEvents::SetFocused(bool on)
{
    if (focused == on) return;
    focused = on;
    (on ? FocusGained : FocusLost)();
}

void AppEvents::Quit()
{
    if (quitting) return;
    quitting = true;
    SetPaused(true);
    Quitting();
    QCoreApplication::quit();
}

namespace {
// Who logs out with the game open takes its screen away. Qt then ends the program on the spot, and what other threads still use would
// be torn down under them.
struct ScreenLost {
    ~ScreenLost() { End(); }
    static void End()
    {
        const auto *app = QCoreApplication::instance();
        if (!app) return; // an ordinary end
        if (QThread::currentThread() == app->thread()) AppEvents::Get().Quitting();
        std::_Exit(EXIT_FAILURE);
    }
};
} // namespace

void AppEvents::FollowSystem()
{
    static thread_local const ScreenLost first; // its end comes before that of all others
    std::atexit(&ScreenLost::End);              // when another thread found out
    QObject::connect(qGuiApp, &QGuiApplication::applicationStateChanged, qGuiApp, [this](Qt::ApplicationState state) {
        SetFocused(state == Qt::ApplicationActive);
        SetPaused(state == Qt::ApplicationSuspended || state == Qt::ApplicationHidden);
    });
    QObject::connect(qGuiApp, &QGuiApplication::lastWindowClosed, qGuiApp, [this] { Quit(); });
}
