/*
 * Chooses tutorial pages, loading tips and share texts from the master tables. The caller supplies
 * the last tip and the random number, so the same arguments give the same result.
 */
#include "masterdata/rules/TipRules.h"
#include "masterdata/rules/Names.h"

using namespace Qt::StringLiterals;

namespace Drov::TipRules {

std::vector<const Mst_tutorials *> Pages(const MasterData &master, Enums::TutorialStep step)
{
    using enum Enums::TutorialStep;
    // Both yami steps share group 2. Group 0 stands for no pages and skips the table.
    const int group = step == Vuro ? 1 : step == OruYamiMode || step == IbeYamiMode ? 2 : 0;
    return group ? master.mst_tutorials.All(&Mst_tutorials::group_id, group) : std::vector<const Mst_tutorials *>();
}

int NextTip(const MasterData &master, int last, uint32_t random)
{
    const uint32_t count = uint32_t(master.mst_tips.size());
    if (count < 2) return int(count) - 1;
    if (last < 0 || last >= int(count)) return int(random % count);
    // The step is between 1 and count - 1, so it cannot land on the last tip again. Of 5 tips,
    // last 3 and random 10 give 3 + 1 + 2 = 6, which wraps to 1.
    return int((last + 1 + random % (count - 1)) % count);
}

QString TipFrames(int boyfriendId, int tip) { return Numbered(Numbered(u"tips_"_s, boyfriendId, 2) + u'_', tip + 1, 2); }

QString ShareText(const MasterData &master, Enums::SocialType channel)
{
    const QString type = channel == Enums::SocialType::Facebook ? u"facebook"_s
                         : channel == Enums::SocialType::Mail   ? u"mail"_s
                                                                : u"twitter"_s;
    auto *row = master.mst_sns_shares.First(&Mst_sns_shares::type, type);
    return row ? row->message : QString();
}

} // namespace Drov::TipRules
