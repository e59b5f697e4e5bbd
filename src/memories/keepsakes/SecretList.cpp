#include "memories/keepsakes/SecretList.h"

#include "masterdata/MasterDataDeserializer.h"
#include "memories/keepsakes/Rewards.h"
#include "net/PlayerDataManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
TaskOf<bool> SecretList::Load(int)
{
    connect(Screen(), &TwoMemoryScreenMain::memoriesChanged, this, &SecretList::Build);
    Build();
    co_return true;
}

std::vector<CollectionRules::Secret> SecretList::Secrets() const
{
    return CollectionRules::Secrets(MasterDataDeserializer::Instance(), PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId,
                                    tab == Chat ? u"chat"_s : u"story"_s, order, Memories().boyfriend_secret);
}

void SecretList::Build()
{
    QList<RowModel::Row> now;
    for (const auto &secret : Secrets())
        now << RowModel::Row{QString::number(secret.row->id),
                             {{u"id"_s, secret.row->id},
                              {u"title"_s, secret.IsUnlocked() ? CollectionRules::OneLine(secret.row->title) : u"??????????"_s},
                              {u"locked"_s, !secret.IsUnlocked()},
                              {u"claimed"_s, secret.IsUnlocked() && secret.isAcquired}}};
    rows.Assign(now);
    emit listChanged();
}

void SecretList::ShowTab(int category)
{
    if (category == tab) return;
    tab = category;
    changeSortSecret(SecretSortType::Table);
}

void SecretList::ChangeOrder() { changeSortSecret(SecretSortType((int(order) + 1) % 3)); }

void SecretList::changeSortSecret(SecretSortType type)
{
    order = type;
    pagesById = false;
    Build();
    emit restarted();
}

void SecretList::Tap(int id)
{
    const auto secrets = Secrets();
    const auto secret = std::ranges::find_if(secrets, [id](auto &each) { return each.row->id == id; });
    if (secret == secrets.end() || !secret->IsUnlocked()) return;
    if (secret->isAcquired)
        Screen()->Open(MemoryPanelType::Detail, id);
    else
        GetSecretReward(id);
}

void SecretList::GetSecretReward(int id)
{
    Api::MemoriesRewardedSecretRequest request;
    request.mst_boyfriend_secret_id = id;
    const auto taken = [this, id] {
        MarkAcquired(Memories().boyfriend_secret, &Api::DefinitionBoyfriendSecret::mst_boyfriend_secret_id, id);
        pagesById = true;
        Build();
    };
    GetReward(Screen(), request, taken, id);
}

std::vector<KeepsakePage> SecretList::Pages() const
{
    std::vector<KeepsakePage> pages;
    for (const auto &secret : Secrets()) {
        const auto &row = *secret.row;
        if (secret.IsUnlocked() && secret.isAcquired)
            pages.push_back({row.id, CollectionRules::OneLine(row.title), row.content, u"2DStillImages/"_s + row.still_name,
                             secret.IsCard() ? row.title : QString(), row.mst_reward_id, secret.unlockedAt});
    }
    if (pagesById && order == SecretSortType::Table) std::ranges::stable_sort(pages, {}, &KeepsakePage::Id);
    return pages;
}

QString SecretList::Title() { return TwoMemoryScreenMain::SecretsOf(TextHolder::TwoMemorySecretsHeaderText); }
} // namespace Drov

#include "moc_SecretList.cpp"
