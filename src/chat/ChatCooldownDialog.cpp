#include "chat/ChatCooldownDialog.h"

#include "chat/ChatRoom.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/ChatRules.h"
#include "net/PlayerDataManager.h"
#include "records/endpoints/Chat.h"
#include "shell/ads/SDKManager.h"
#include "shell/dialogs/Ask.h"
#include "shell/screens/Purchase.h"
#include "shell/status/Purse.h"

namespace Drov {
using namespace Qt::StringLiterals;
using Enums::InGameMoney;

static const Mst_chat_count_recoveries *RowOf(int id)
{
    return MasterDataDeserializer::Instance().mst_chat_count_recoveries.First(&Mst_chat_count_recoveries::id, id);
}

static QString Two(int number) { return QString::number(number).rightJustified(2, u'0'); }

bool ChatCooldownDialog::OffersAds() { return RowOf(MstChatRecoveryIdAds); }
bool ChatCooldownDialog::OffersLove() { return RowOf(MstChatRecoveryIdPaidLove); }

void ChatCooldownDialog::Init(ChatStaminaModel *limit)
{
    chatStaminaModel = limit;
    if (auto *films = SDKManager::Instance()) films->SoftStart();
    limit->OnValueChanged.Add(this, [this] { emit timeChanged(); });
    limit->OnFreeRecoveryCountValueChanged.Add(this, [this] { emit adsChanged(); });
    emit timeChanged();
    emit adsChanged();
}

int ChatCooldownDialog::Seconds() const
{
    return !chatStaminaModel || chatStaminaModel->CanSend() ? 0 : chatStaminaModel->NextRecoverySeconds();
}

QString ChatCooldownDialog::MinutesText() const
{
    return QString(TextHolder::LeftText).replace(u"{0:00}"_s, Two(Seconds() / 60)).replace(u"{1:00}"_s, Two(Seconds() % 60));
}

double ChatCooldownDialog::Fill() const
{
    const int whole = chatStaminaModel ? chatStaminaModel->RecoverySeconds() : 0;
    return whole > 0 ? std::clamp(double(whole - Seconds()) / whole, 0., 1.) : 1;
}

QString ChatCooldownDialog::AdsButtonText() const
{
    const int most = chatStaminaModel ? chatStaminaModel->MaxFreeRecoveryCount() : 0;
    const int used = chatStaminaModel ? chatStaminaModel->FreeRecoveryCount() : 0;
    return QString(TextHolder::AdsButtonText).replace(u"{0}"_s, QString::number(most - used)).replace(u"{1}"_s, QString::number(most));
}

void ChatCooldownDialog::Run(TaskOf<bool> (*way)())
{
    Deal::Begin([way, self = Ref(this)]() -> Task {
        if (co_await way() && self) self->Hide();
    });
}

void ChatCooldownDialog::BuyTime() { Run(ExecCooldownReductionBillingFlow); }
void ChatCooldownDialog::LookADS() { Run(WatchFilm); }

TaskOf<bool> ChatCooldownDialog::ExecCooldownReductionBillingFlow()
{
    const auto *row = RowOf(MstChatRecoveryIdPaidLove);
    if (!row) co_return false;
    Words question{.Text = QString(TextHolder::ContinueText)
                               .replace(u"{0}"_s, QString::number(row->price))
                               .replace(u"{1}"_s, QString::number(row->recovery_chat_count)),
                   .Figure = u"him"_s};
    const int love = std::max(0, Purse::Balance(InGameMoney::PaidLove));
    question.Amount = {Purse::Art(InGameMoney::PaidLove), {}, love, love - row->price};
    if (!co_await Ask(nullptr, question)) co_return false;
    co_return co_await Recover(MstChatRecoveryIdPaidLove);
}

TaskOf<bool> ChatCooldownDialog::WatchFilm()
{
    const auto *room = ChatRoom::Instance();
    const auto *row = RowOf(MstChatRecoveryIdAds);
    auto *films = SDKManager::Instance();
    if (!room || !row || !films) co_return false;
    if (!room->Limit()->CanFreeRecovery()) {
        co_await Tell(nullptr, TextHolder::AdsLimitText);
        co_return false;
    }
    if (!ChatRules::CanPay(*row, Purse::Balance(InGameMoney::PaidLove))) { // it would be watched for nothing
        co_await Tell(nullptr, TextHolder::NoPaidLoveText);
        co_return false;
    }
    const auto outcome = co_await films->LoadShowADS();
    if (outcome == SDKManager::Outcome::FailToLoad) co_await Tell(nullptr, TextHolder::AdsLoadFailText);
    if (outcome != SDKManager::Outcome::Completed) co_return false;
    co_return co_await Recover(MstChatRecoveryIdAds);
}

TaskOf<bool> ChatCooldownDialog::Recover(int id)
{
    const auto *row = RowOf(id);
    if (!row) co_return false;
    const int added = row->recovery_chat_count;
    if (!ChatRules::CanPay(*row, Purse::Balance(InGameMoney::PaidLove))) {
        co_await Tell(nullptr, TextHolder::NoPaidLoveText);
        co_return false;
    }
    const Ref room(ChatRoom::Instance());
    const auto recovered = co_await Purchase::Pay(Api::ChatRecoveryRequest{.mst_chat_count_recovery_id = id});
    if (!recovered) co_return false;
    if (recovered->user && room)
        room->Limit()->Set(PlayerDataManager::Instance()->GetCurrentSubscription(), recovered->user->recovery_last_datetime,
                           recovered->user->chat_sendable_count);
    if (room && id == MstChatRecoveryIdAds) room->Limit()->SetRecoveryCount(recovered->recovery_count, recovered->last_reset_datetime);
    co_await Tell(nullptr, {.Text = QString(TextHolder::CompleteText).replace(u"{0}"_s, QString::number(added)), .Figure = u"him"_s});
    co_return true;
}
} // namespace Drov

#include "moc_ChatCooldownDialog.cpp"
