/*
 * Derives the waiting text and the arrow picture from one step counter, so that a single signal
 * refreshes both.
 */
#pragma once
// The small sign that the game is talking to its server.
#include "common/TextByKey.h"
#include "engine/core/Objects.h"

namespace Quel {
class LoadingScreenMiniIconAnimation : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QStringList loadingIconImages MEMBER loadingIconImages)
    Q_PROPERTY(QString connectingText READ ConnectingText NOTIFY stepped)
    Q_PROPERTY(QString loadingArrowImage READ LoadingArrowImage NOTIFY stepped)
public:
    struct TextHolder {
        static inline const TextByKey ConnectingText{u"Common-Connecting-text"};
    };

    using GameItem::GameItem;
    QString ConnectingText() const;
    // The pictures repeat: with 3 of them, step 4 shows index 1. An empty list is caught first, as
    // the modulo would divide by zero.
    QString LoadingArrowImage() const
    {
        return loadingIconImages.isEmpty() ? QString() : loadingIconImages[step % loadingIconImages.size()];
    }

signals:
    void stepped();

protected:
    void OnStart() override;

private:
    QStringList loadingIconImages;
    int step = 0;
};
} // namespace Quel
