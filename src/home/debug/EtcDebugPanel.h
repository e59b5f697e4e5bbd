#pragma once
// For those who build the game: live values of him, and the way to the sound test, on the Other menu.
#include "engine/core/Objects.h"

namespace Drov {
class EtcDebugPanel : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString values MEMBER values NOTIFY changed) // empty: closed
public:
    using GameItem::GameItem;
    Q_INVOKABLE void Toggle();
    Q_INVOKABLE void OpenSoundTest();

signals:
    void changed();

private:
    Task Ask();

    QString values;
};
} // namespace Drov
