#pragma once
// The whole game in a window: every manager, each plugged into those that need it.
#include <QObject>
#include <memory>
#include <vector>

class QQmlEngine;
class QQuickWindow;

namespace Drov {
class Game {
public:
    Game(QQuickWindow &window, QQmlEngine &engine);
    ~Game();
    // From the icon to the title.
    void Begin();
    // Whatever else lives as long as the game: the features' own managers.
    template<class Manager> Manager &Keep()
    {
        auto manager = std::make_shared<Manager>();
        kept.push_back(manager);
        return *manager;
    }

private:
    struct Parts;
    std::unique_ptr<Parts> parts;
    std::vector<std::shared_ptr<void>> kept;
};
} // namespace Drov
