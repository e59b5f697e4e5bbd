#pragma once
// Something to read while the game loads: a tip with a little moving picture, another one every few seconds or at a tap.
#include "engine/core/Objects.h"

#include <vector>

class LoadingScreenTips : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString tipHeading READ TipHeading NOTIFY tipChanged)
    Q_PROPERTY(QString tipContent READ TipContent NOTIFY tipChanged)
    Q_PROPERTY(QStringList animationSprites READ AnimationSprites NOTIFY framesChanged) // none until the first tip with a picture
    Q_PROPERTY(int tipAnimatonImage READ TipAnimatonImage NOTIFY frameChanged)          // which of them is shown
public:
    struct TipContentHolder {
        int uniqueID = 0;
        QString titleText, tipText;
    };

    using GameItem::GameItem;
    Q_INVOKABLE void RandomTips();
    QString TipHeading() const { return heading; }
    QString TipContent() const { return content; }
    const QStringList &AnimationSprites() const { return animationSprites; }
    int TipAnimatonImage() const { return frame; }

signals:
    void tipChanged();
    void framesChanged();
    void frameChanged();

protected:
    void OnStart() override { RandomTips(); }

private:
    void ShowTip(int index);

    std::vector<TipContentHolder> tipContentHolders;
    int lastTipTextPk = 0; // index of the tip shown last
    TaskHandle randomTipsCoroutine, animateSpriteCoroutine;
    QString heading, content;
    QStringList animationSprites;
    int frame = 0;
};
