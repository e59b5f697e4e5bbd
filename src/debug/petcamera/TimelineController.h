#pragma once
// Jumps to the places of his day that are worth a look.
#include "engine/core/Objects.h"
#include "engine/rooms/Timeline.h"

namespace Drov {
class TimelineController : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool buttonPanel MEMBER buttonPanel NOTIFY changed)
    Q_PROPERTY(QVariantList seconds READ Seconds CONSTANT) // of the buttons, in their order
public:
    using GameItem::GameItem;

    static QVariantList Seconds();
    Q_INVOKABLE void ShowPanel();
    Q_INVOKABLE void PlayByTime(double seconds);
    Q_INVOKABLE void Play();
    Q_INVOKABLE void PlayFromTimelines(int index);

    // Whoever plays in the room at the moment: his pet and he.
    static std::vector<PlayableDirector *> Directors();
    std::vector<std::shared_ptr<TimelineAsset>> timelines;

signals:
    void changed();

protected:
    void OnStart() override;

private:
    bool buttonPanel = false;
};
} // namespace Drov
