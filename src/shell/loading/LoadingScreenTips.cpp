/*
 * Shows one tip after another: RandomTips picks one and sets a timer that calls it again, and
 * ShowTip puts up the text and gathers the pictures that a second coroutine flips through. Calling
 * RandomTips early starts the reading time afresh.
 */
#include "shell/loading/LoadingScreenTips.h"

#include "common/GlobalVariables.h"
#include "engine/assets/Pictures.h"
#include "engine/core/FrameLoop.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/TipRules.h"

#include <QRandomGenerator>

using namespace Qt::StringLiterals;

void LoadingScreenTips::RandomTips()
{
    // Otherwise each call would leave one more timer running, and the tips would change ever
    // faster.
    randomTipsCoroutine.Stop();
    randomTipsCoroutine = Start([this]() -> Task {
        co_await Seconds(GlobalVariables::TipReadTime);
        RandomTips();
    });

    const auto &master = Drov::MasterDataDeserializer::Instance();
    tipContentHolders.clear();
    for (const Drov::Mst_tips &row : master.mst_tips) tipContentHolders.push_back({row.id, row.title, row.description});
    const int next = Drov::TipRules::NextTip(master, lastTipTextPk, QRandomGenerator::global()->generate());
    // The old tip stays; the timer already runs and will try again.
    if (next < 0) return;
    lastTipTextPk = next;
    ShowTip(next);
}

void LoadingScreenTips::ShowTip(int index)
{
    heading = tipContentHolders[size_t(index)].titleText;
    content = tipContentHolders[size_t(index)].tipText;
    emit tipChanged();

    const QString name = u"LoadingTips/%1_"_s.arg(Drov::TipRules::TipFrames(GlobalVariables::SelectedBoyfriendId(), index));
    QStringList frames;
    // Counts from 01 up to the first gap: with 01, 02 and 04 there, only the first two are used.
    for (int i = 1;; ++i) {
        const QString frame = name + u"%1"_s.arg(i, 2, 10, QChar(u'0'));
        if (!Pictures::Exists(frame)) break;
        frames << frame;
    }
    if (frames.isEmpty()) return; // the picture before goes on
    animateSpriteCoroutine.Stop();
    animationSprites = frames;
    frame = 0;
    emit framesChanged();
    emit frameChanged();
    animateSpriteCoroutine = Start([this]() -> Task {
        for (;;) {
            co_await Seconds(.5);
            frame = (frame + 1) % int(animationSprites.size());
            emit frameChanged();
        }
    });
}

#include "moc_LoadingScreenTips.cpp"
