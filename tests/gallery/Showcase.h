#pragma once
// Opens what C++ opens in the game: dialogs, toasts and indicators.
#include "engine/core/Objects.h"

class Showcase : public Manager {
    Q_OBJECT
public:
    using Manager::Manager;
    // The names on the page of dialogs, and days, ticks, web.
    Q_INVOKABLE void dialog(const QString &kind);
    Q_INVOKABLE void toasts();
    // FullScreen, IllBoy, Progress, Tips, Icon; each leaves after some seconds
    Q_INVOKABLE void indicator(const QString &kind);
};
