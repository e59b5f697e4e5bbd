/*
 * Picks the cat or the chinchilla and steps through its pictures without end. Init first waits
 * until the boyfriend can be known, and only then settles the bar's state, the pictures and the
 * place. Later changes of the bar or of the size just place the pet again.
 */
#include "shell/loading/LoadingScreenRunningAnimalAnimtion.h"

#include "common/GlobalVariables.h"
#include "common/Him.h"
#include "engine/core/FrameLoop.h"

#include <QRandomGenerator>

LoadingScreenRunningAnimalAnimtion::LoadingScreenRunningAnimalAnimtion(QQuickItem *parent) : GameItem(parent)
{
    connect(this, &QQuickItem::widthChanged, this, &LoadingScreenRunningAnimalAnimtion::Place);
    connect(this, &QQuickItem::heightChanged, this, &LoadingScreenRunningAnimalAnimtion::Place);
}

void LoadingScreenRunningAnimalAnimtion::Init(bool shown)
{
    Start([this, shown]() -> Task {
        if (WaitForBoyfriend()) {
            loadingIconImage->setVisible(false);
            while (WaitForBoyfriend()) co_await EndOfFrame();
            loadingIconImage->setVisible(true);
        }
        loadingBarShown = shown;
        const auto &him = Drov::Him::Selected();
        // With nobody chosen, chance decides, about half and half.
        chinchilla = him ? him.HasChinchilla : QRandomGenerator::global()->generateDouble() <= .5;
        usingSprite = chinchilla ? chinchillaSprites : catSprites;
        emit framesChanged();
        Place();
        // No pictures end the coroutine here; the modulo below would divide by zero.
        while (!usingSprite.isEmpty()) {
            co_await RealSeconds(timeBetweenFrame);
            frame = (frame + 1) % int(usingSprite.size());
            emit frameChanged();
        }
    });
}

void LoadingScreenRunningAnimalAnimtion::SetLoadingBarShownStatus(bool shown)
{
    if (usingSprite.isEmpty() || loadingBarShown == shown) return;
    loadingBarShown = shown;
    Place();
}

void LoadingScreenRunningAnimalAnimtion::Place()
{
    if (!loadingIconImage) return;
    const QPointF at = chinchilla ? (loadingBarShown ? chinchillaPosOnLoadingBar : chinchillaPosWithOutLoadingBar)
                                  : (loadingBarShown ? catPosOnLoadingBar : catPosWithOutLoadingBar);
    // The offset's y counts upwards but the item's downwards, hence the minus: a y of 100 puts the
    // pet 100 above the middle.
    loadingIconImage->setPosition(
        {(width() - loadingIconImage->width()) / 2 + at.x(), (height() - loadingIconImage->height()) / 2 - at.y()});
}

#include "moc_LoadingScreenRunningAnimalAnimtion.cpp"
