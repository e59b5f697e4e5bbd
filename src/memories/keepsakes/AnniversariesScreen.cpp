#include "memories/keepsakes/AnniversariesScreen.h"

#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/AnniversaryRules.h"
#include "memories/keepsakes/Rewards.h"

using namespace Qt::StringLiterals;

namespace Drov {
TaskOf<bool> AnniversariesScreen::Load(int)
{
    connect(Screen(), &TwoMemoryScreenMain::memoriesChanged, this, &AnniversariesScreen::Build);
    Build();
    co_return true;
}

void AnniversariesScreen::Build()
{
    static constexpr int MostRewards = 3;
    QList<RowModel::Row> now;
    auto days = AnniversaryRules::List(MasterDataDeserializer::Instance(), Memories(), TimeManager::Unixtime());
    // First what waits for her, then the nearest day, at the end what she has had. What she takes now stays where it is.
    std::ranges::stable_sort(days, {}, [this](const auto &day) {
        if (day.remainingDays >= 1) return std::pair(1, day.remainingDays);
        return std::pair(day.isAcquired && !taken.contains(day.row->id) ? 2 : 0, 0);
    });
    for (const auto &day : days) {
        const bool reached = day.remainingDays < 1;
        const QString left = QString(TextHolder::DaysLeftText).replace(u"{0}"_s, QString::number(day.remainingDays));
        QVariantList rewards;
        for (const auto &line : day.rewards)
            if (rewards.size() < MostRewards) rewards << QVariant(QVariantList{getRewardSprite(*line.item), line.detail->number});
        now << RowModel::Row{QString::number(day.row->id),
                             {{u"id"_s, day.row->id},
                              {u"title"_s, day.row->title},
                              {u"date"_s, day.date},
                              {u"status"_s, reached ? u"CLEAR"_s : left},
                              {u"reached"_s, reached},
                              {u"progress"_s, day.progress},
                              {u"claimed"_s, day.isAcquired},
                              {u"rewards"_s, rewards}}};
    }
    rows.Assign(now);
}

QString AnniversariesScreen::getRewardSprite(const Mst_items &item)
{
    const QString money = MoneyIcon(item.type);
    return money.isEmpty() ? u"2DStoreMerchandiseIcons/"_s + ItemRules::Icon(item) : money;
}

void AnniversariesScreen::GetAnniversaryReward(int id)
{
    const int row = rows.IndexOf(QString::number(id));
    if (row < 0 || rows.Rows()[row].Data[u"claimed"_s].toBool()) return; // a second tap on its way
    Api::MemoriesRewardedAnniversaryRequest request;
    request.mst_anniversary_id = id;
    GetReward(Screen(), request, [this, id] { // birthdays are claimed the same way
        taken << id;
        MarkAcquired(Memories().anniversary, &Api::DefinitionAnniversary::mst_anniversary_id, id);
        MarkAcquired(Memories().birthday, &Api::DefinitionBirthday::mst_anniversary_id, id);
        Build();
        received = true;
        emit noteChanged();
    });
}
} // namespace Drov

#include "moc_AnniversariesScreen.cpp"
