#include "memories/keepsakes/TrophyList.h"

#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/CollectionRules.h"
#include "memories/keepsakes/Rewards.h"

using namespace Qt::StringLiterals;

namespace Drov {
using TrophyState = Api::MemoriesListResponseDataMemoriesTrophy;

TaskOf<bool> TrophyList::Load(int)
{
    connect(Screen(), &TwoMemoryScreenMain::memoriesChanged, this, &TrophyList::Build);
    Build();
    co_return true;
}

void TrophyList::Build()
{
    QList<RowModel::Row> now;
    for (const auto &trophy : CollectionRules::Trophies(MasterDataDeserializer::Instance(), Memories().trophy))
        now << RowModel::Row{QString::number(trophy.row->id),
                             {{u"id"_s, trophy.row->id},
                              {u"picture"_s, u"2DTrophyThumbnails/"_s + CollectionRules::TrophyThumbnail(trophy.row->id)},
                              {u"text"_s, trophy.row->content},
                              {u"locked"_s, !trophy.IsAchieved()},
                              {u"claimed"_s, trophy.isAcquired}}};
    rows.Assign(now);
}

void TrophyList::Tap(int id)
{
    const auto trophies = CollectionRules::Trophies(MasterDataDeserializer::Instance(), Memories().trophy);
    const auto trophy = std::ranges::find_if(trophies, [id](auto &each) { return each.row->id == id; });
    if (trophy == trophies.end() || !trophy->IsAchieved()) return;
    if (trophy->isAcquired)
        Screen()->Open(MemoryPanelType::Detail, id);
    else
        GetTrophyReward(id);
}

void TrophyList::GetTrophyReward(int id)
{
    Api::MemoriesRewardedTrophyRequest request;
    request.mst_trophy_id = id;
    const auto taken = [this, id] {
        MarkAcquired(Memories().trophy, &TrophyState::mst_trophy_id, id);
        pagesById = true;
        Build();
    };
    GetReward(Screen(), request, taken, id);
}

std::vector<KeepsakePage> TrophyList::Pages() const
{
    std::vector<KeepsakePage> pages;
    const auto trophies = CollectionRules::Trophies(MasterDataDeserializer::Instance(), Memories().trophy);
    for (const auto &trophy : CollectionRules::TrophyPages(trophies))
        pages.push_back({trophy.row->id,
                         CollectionRules::OneLine(trophy.row->title),
                         trophy.row->content,
                         u"2DTrophyThumbnails/"_s + CollectionRules::TrophyThumbnail(trophy.row->id),
                         {},
                         trophy.row->mst_reward_id,
                         trophy.achievedAt});
    if (pagesById) std::ranges::stable_sort(pages, {}, &KeepsakePage::Id);
    return pages;
}
} // namespace Drov

#include "moc_TrophyList.cpp"
