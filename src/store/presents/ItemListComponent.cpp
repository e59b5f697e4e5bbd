#include "store/presents/ItemListComponent.h"

#include "common/Etc.h"
#include "common/Him.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/ItemRules.h"
#include "masterdata/rules/JapanTime.h"
#include "shell/assets/SpriteLoader.h"
#include "store/presents/PresentBoxScreenMain.h"

#include <algorithm>

using namespace Qt::StringLiterals;

namespace Drov {
using PresentItem = ItemListComponent::PresentItem;
using Texts = PresentBoxScreenMain::TextHolder;

PresentItem::PresentItem(const Api::PresentboxListResponseDataPresentbox &waiting)
    : PrimaryKey(waiting.id), ItemId(waiting.mst_reward_id), IsNew(waiting.is_new), ReceivePeriod(waiting.period),
      CreateAt(waiting.created_at), Remark(waiting.remark)
{
    Describe();
}

PresentItem::PresentItem(const Api::PresentboxListResponseDataPresentHistory &received)
    : PrimaryKey(received.id), ItemId(received.mst_reward_id), CreateAt(received.created_at), Remark(received.remark)
{
    SetReceived(received.received_date);
    Describe();
}

void PresentItem::SetReceived(int unixTime)
{
    IsNew = false;
    IsReceived = true;
    ReceivedAt = unixTime;
    ForMenuSelection = PresentLog;
}

void PresentItem::Describe()
{
    const auto &master = MasterDataDeserializer::Instance();
    const auto *reward = master.mst_rewards.Find(ItemId);
    if (!reward) return;
    ItemName = reward->title;
    ItemDescription = reward->detail;
    if (const auto line = ItemRules::FirstLine(master, ItemId)) SubItemType = line->item->type;
    MainItemType = ItemRules::Group(SubItemType);
}

std::vector<const PresentItem *> ItemListComponent::Newest(MenuSelection tab) const
{
    std::vector<const PresentItem *> rows;
    for (const auto &item : itemList)
        if (item.ForMenuSelection == tab) rows.push_back(&item);
    const auto time = tab == PresentLog ? &PresentItem::ReceivedAt : &PresentItem::CreateAt;
    std::ranges::stable_sort(rows, std::greater(), [time](const PresentItem *item) { return item->*time; });
    return rows;
}

std::vector<PresentItem> ItemListComponent::Targets(int primaryKey) const
{
    std::vector<PresentItem> targets;
    for (const auto *item : Newest(CurrentPresent))
        if ((primaryKey == All && targets.size() < MostAtOnce) || item->PrimaryKey == primaryKey) targets.push_back(*item);
    return targets;
}

bool ItemListComponent::Has(MenuSelection tab) const
{
    return std::ranges::any_of(itemList, [tab](const PresentItem &item) { return item.ForMenuSelection == tab; });
}

static QString Description(const PresentItem &item)
{
    static constexpr int FromOru = 12, FromIbe = 13;
    if (item.Remark != FromOru && item.Remark != FromIbe) return item.ItemDescription;
    return QString(item.ItemDescription).replace(u"{0}"_s, Him::Of(item.Remark == FromOru ? 1 : 2).Name());
}

static QVariantMap Shown(const PresentItem &item)
{
    const auto *reward = MasterDataDeserializer::Instance().mst_rewards.Find(item.ItemId);
    const QString date = JapanTime::Date(item.IsReceived ? item.ReceivedAt : item.ReceivePeriod).toString(u"yyyy/MM/dd"_s);
    const QString icon = reward ? SpriteLoader::GetRewardItemSprite(*reward, item.MainItemType).Id() : QString();
    return {{u"id"_s, item.PrimaryKey},
            {u"rewardId"_s, item.ItemId},
            {u"name"_s, item.ItemName.isEmpty() ? QString(Texts::UnknownItemText) : item.ItemName},
            {u"text"_s, Description(item)},
            {u"from"_s, item.Remark < 0 ? QString() : Etc::FillTextByKey(u"12-1-1GetItemFromRemark%1-text"_s.arg(item.Remark))},
            {u"date"_s, QString(item.IsReceived ? Texts::ReceivedDateText : Texts::ReceivePeriodText).replace(u"<date>"_s, date)},
            {u"icon"_s, icon.isEmpty() ? u"UI/gift_box"_s : icon},
            {u"plate"_s, reward ? SpriteLoader::GetRewardItemPlateSprite(*reward).Id() : QString()},
            {u"fresh"_s, item.IsNew},
            {u"received"_s, item.IsReceived}};
}

void ItemListComponent::ApplyTabSelection(MenuSelection tab, bool isUpdate)
{
    if (isUpdate)
        for (auto &item : itemList)
            if (item.ForMenuSelection == tab) item.IsNew = false;
    QList<RowModel::Row> rows;
    for (const auto *item : Newest(tab)) rows << RowModel::Row{.Key = QString::number(item->PrimaryKey), .Data = Shown(*item)};
    presentItemList.Assign(std::move(rows));
}
} // namespace Drov
