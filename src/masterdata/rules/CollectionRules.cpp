/*
 * Joins rows of the master tables with the states that the server reports, matched by id. The
 * table leads: a row without a state stays in the list as locked or not achieved, and a state
 * without a row is dropped. Results start in table order.
 */
#include "masterdata/rules/CollectionRules.h"
#include "masterdata/rules/Names.h"

using namespace Qt::StringLiterals;

namespace Drov::CollectionRules {

std::vector<Secret> Secrets(const MasterData &master, int boyfriendId, const QString &type, Order order,
                            const Array<Api::DefinitionBoyfriendSecret> &states)
{
    std::vector<Secret> secrets;
    for (auto *row : master.mst_boyfriend_secrets.All(&Mst_boyfriend_secrets::mst_boyfriend_id, boyfriendId)) {
        if (row->secret_type != type) continue;
        auto state = std::find_if(states.begin(), states.end(), [&](auto &each) { return each.mst_boyfriend_secret_id == row->id; });
        // A negative unlock date is raised to 0, so it counts as locked just like a missing state.
        if (state == states.end())
            secrets.push_back({row});
        else
            secrets.push_back({row, std::max(state->unlock_date, 0), state->is_acquired == 1});
    }
    // Locked secrets have the date 0 and so fall to the end by themselves. The stable sort keeps
    // equal dates in table order.
    if (order == Order::NewestFirst)
        std::stable_sort(secrets.begin(), secrets.end(), [](auto &a, auto &b) { return a.unlockedAt > b.unlockedAt; });
    // Here 0 would come first, so being unlocked is compared before the date: 0, 500, 300 becomes
    // 300, 500, 0.
    if (order == Order::OldestFirst) {
        std::stable_sort(secrets.begin(), secrets.end(),
                         [](auto &a, auto &b) { return a.IsUnlocked() != b.IsUnlocked() ? a.IsUnlocked() : a.unlockedAt < b.unlockedAt; });
    }
    return secrets;
}

std::vector<Trophy> Trophies(const MasterData &master, const Array<Api::MemoriesListResponseDataMemoriesTrophy> &states)
{
    std::vector<Trophy> trophies;
    for (auto &row : master.mst_trophies) {
        // A state without a date is passed over, so its is_acquired has no effect and a later
        // state for the same trophy can still match.
        auto state = std::find_if(states.begin(), states.end(),
                                  [&](auto &each) { return each.mst_trophy_id == row.id && each.achievement_date > 0; });
        if (state == states.end())
            trophies.push_back({&row});
        else
            trophies.push_back({&row, state->achievement_date, state->is_acquired == 1});
    }
    return trophies;
}

std::vector<Trophy> TrophyPages(const std::vector<Trophy> &trophies)
{
    std::vector<Trophy> pages;
    // Testing isAcquired is enough, because Trophies sets it only together with a date above 0.
    std::copy_if(trophies.begin(), trophies.end(), std::back_inserter(pages), [](auto &trophy) { return trophy.isAcquired; });
    return pages;
}

QString TrophyThumbnail(int trophyId) { return Numbered(u"trophy_thum_"_s, trophyId, 2); }

// Nothing takes the place of a break: "A\nB" becomes "AB".
QString OneLine(const QString &title) { return QString(title).remove(u'\r').remove(u'\n'); }

} // namespace Drov::CollectionRules
