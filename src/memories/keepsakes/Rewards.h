#pragma once
// How the reward of a keepsake is claimed: covered from the tap until she sees the outcome, shown as taken only when the
// server said so, and after a failure as the server has it. It then waits in her present box.
#include "memories/TwoMemoryScreenMain.h"
#include "shell/screens/Purchase.h"
#include "shell/sound/SoundUtil.h"
#ifndef Q_MOC_RUN

namespace Drov {
// `taken` marks it, while the screen lives. A moment later the page with this id opens, if it has one.
template<class Request> void GetReward(TwoMemoryScreenMain *at, Request request, std::function<void()> taken, int page = 0)
{
    Deal::Begin([=, screen = Ref(at)]() -> Task {
        if (screen) screen->Cover(true);
        const bool given = bool(co_await Purchase::Pay(request));
        if (!screen) co_return;
        if (given) {
            SoundUtil::PlaySe(SoundUtil::SeType::Trophy);
            taken();
            if (page) co_await RealSeconds(.5);
        } else {
            // Perhaps it was claimed on her other phone. This task may outlive the screen, that one must not.
            co_await Ended(screen->Start([at = screen.Get()] { return at->ConnectToServerMemories(); }));
        }
        if (!screen) co_return;
        screen->Cover(false);
        if (given && page) screen->Open(MemoryPanelType::Detail, page);
    });
}

// Of rings, chains and love; everything else has none in the interface.
inline QString MoneyIcon(const QString &itemType)
{
    static const QHash<QString, QString> names{{QStringLiteral("ring"), QStringLiteral("ring")},
                                               {QStringLiteral("chain"), QStringLiteral("chain")},
                                               {QStringLiteral("free_love"), QStringLiteral("free_love")},
                                               {QStringLiteral("love"), QStringLiteral("paid_love")}};
    return names.contains(itemType) ? QStringLiteral("UI/currency_") + names[itemType] : QString();
}

// Notes in the last reply that the reward with this id was claimed.
template<class State> void MarkAcquired(Array<State> &states, int32_t State::*field, int id)
{
    for (State &state : states)
        if (state.*field == id) state.is_acquired = 1;
}
} // namespace Drov
#endif
