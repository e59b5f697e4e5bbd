#include "engine/core/AppEvents.h"

#include <QGuiApplication>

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

void AppEvents::FollowSystem()
{
    QObject::connect(qGuiApp, &QGuiApplication::applicationStateChanged, qGuiApp, [this](Qt::ApplicationState state) {
        SetFocused(state == Qt::ApplicationActive);
        SetPaused(state == Qt::ApplicationSuspended || state == Qt::ApplicationHidden);
    });
    QObject::connect(qGuiApp, &QGuiApplication::lastWindowClosed, qGuiApp, [this] { Quit(); });
}
