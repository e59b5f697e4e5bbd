#pragma once
// The whole game in a window: every manager, each plugged into those that need it.
#include <QObject>
#include <memory>

class QQmlEngine;
class QQuickWindow;

namespace Drov {
class Game {
public:
    Game(QQuickWindow &window, QQmlEngine &engine);
    ~Game();
    // From the icon to the title.
    void Begin();

private:
    struct Parts;
    std::unique_ptr<Parts> parts;
};
} // namespace Drov
