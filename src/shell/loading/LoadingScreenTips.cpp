#include "shell/loading/LoadingScreenTips.h"

#include "common/GlobalVariables.h"
#include "engine/assets/Pictures.h"
#include "engine/core/FrameLoop.h"
#include "masterdata/MasterDataDeserializer.h"

#include <QRandomGenerator>

void LoadingScreenTips::RandomTips()
{
    randomTipsCoroutine.Stop();
    randomTipsCoroutine = Start([this]() -> Task {
        co_await Seconds(GlobalVariables::TipReadTime);
        RandomTips();
    });

    tipContentHolders.clear();
    for (const Drov::Mst_tips &row : Drov::MasterDataDeserializer::Instance().mst_tips)
        tipContentHolders.push_back({row.id, row.title, row.description});
    const int count = int(tipContentHolders.size());
    if (!count) return;
    // Any but the one before, as long as there is another.
    int index = 0;
    if (count > 1) {
        index = QRandomGenerator::global()->bounded(lastTipTextPk < count ? count - 1 : count);
        if (index >= lastTipTextPk && lastTipTextPk < count) ++index;
    }
    lastTipTextPk = index;
    ShowTip(index);
}

void LoadingScreenTips::ShowTip(int index)
{
    heading = tipContentHolders[size_t(index)].titleText;
    content = tipContentHolders[size_t(index)].tipText;
    emit tipChanged();

    const QString name = QStringLiteral("LoadingTips/tips_%1_%2_")
                             .arg(GlobalVariables::SelectedBoyfriendId(), 2, 10, QChar('0'))
                             .arg(index + 1, 2, 10, QChar('0'));
    QStringList frames;
    for (int i = 1;; ++i) {
        const QString frame = name + QStringLiteral("%1").arg(i, 2, 10, QChar('0'));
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
