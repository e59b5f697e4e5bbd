#pragma once
// The pet that runs while she waits: the cat of the first boyfriend, the chinchilla of the second, or either of them
// as long as nobody is chosen. It fills the screen; the pet's places are measured from the middle, upwards.
#include "engine/core/Objects.h"

#include <QPointF>
#ifndef Q_MOC_RUN
#include <functional>
#endif

class LoadingScreenRunningAnimalAnimtion : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickItem *loadingIcon MEMBER loadingIconImage)
    Q_PROPERTY(QStringList catSprites MEMBER catSprites)
    Q_PROPERTY(QPointF catPosOnLoadingBar MEMBER catPosOnLoadingBar)
    Q_PROPERTY(QPointF catPosWithOutLoadingBar MEMBER catPosWithOutLoadingBar)
    Q_PROPERTY(QStringList chinchillaSprites MEMBER chinchillaSprites)
    Q_PROPERTY(QPointF chinchillaPosOnLoadingBar MEMBER chinchillaPosOnLoadingBar)
    Q_PROPERTY(QPointF chinchillaPosWithOutLoadingBar MEMBER chinchillaPosWithOutLoadingBar)
    Q_PROPERTY(double timeBetweenFrame MEMBER timeBetweenFrame) // seconds
    Q_PROPERTY(QStringList frames READ Frames NOTIFY framesChanged)
    Q_PROPERTY(int frame READ Frame NOTIFY frameChanged)
public:
    explicit LoadingScreenRunningAnimalAnimtion(QQuickItem *parent = nullptr);

    // While an account moves to this phone its boyfriend is not known yet: the pet stays out of sight until this is false.
    static inline std::function<bool()> WaitForBoyfriend = [] { return false; };

    void Init(bool loadingBarShown);
    void SetLoadingBarShownStatus(bool shown);
    const QStringList &Frames() const { return usingSprite; }
    int Frame() const { return frame; }

signals:
    void framesChanged();
    void frameChanged();

private:
    void Place();

    QQuickItem *loadingIconImage = nullptr;
    QStringList catSprites, chinchillaSprites, usingSprite;
    QPointF catPosOnLoadingBar, catPosWithOutLoadingBar, chinchillaPosOnLoadingBar, chinchillaPosWithOutLoadingBar;
    double timeBetweenFrame = .1;
    bool loadingBarShown = false;
    bool chinchilla = false;
    int frame = 0;
};
