// An episode is tapped. All of this has the episode as it was at the tap: its row may scroll away or change meanwhile.
#include "net/PlayerDataManager.h"
#include "net/TimeManager.h"
#include "shell/dialogs/Ask.h"
#include "shell/exchange/PointExchangeDialog.h"
#include "shell/screens/Purchase.h"
#include "shell/screens/ScreenManager.h"
#include "shell/status/Purse.h"
#include "story/list/StoryScreen.h"

#include <QMetaEnum>

using namespace Qt::StringLiterals;

namespace Drov {
void StoryScreen::TapEpisode(const QString &key)
{
    const Episode *found = listView.Find(key);
    if (!found || Deal::Instance()->IsBusy()) return;
    // found points into the list's items, which the next build clears, so what runs later needs a
    // copy.
    const Episode episode = *found;
    // An open episode that is hers plays at once, an open one that is not goes through the
    // question of its price, and a closed one only explains its lock.
    if (episode.IsUnlock && episode.IsPurchase)
        StartStory(episode, episode.IsRead);
    else if (episode.IsUnlock)
        Start([this, episode] { return UnlockCheck(episode); });
    else
        ShowMessage(this, {.Text = episode.IsMain() ? TextHolder::UnreadText : TextHolder::NotReleasedText,
                           .Remark = episode.LockText(),
                           .Figure = u"box"_s});
}

// Asks until the price she agreed to is still the price at that moment. Say she accepts 100 and it
// is 200 by then: the exchange stores 200 and gives back 100, so she is asked again, now about
// 200. An episode that costs nothing skips the question, and so does one whose price drops to 0
// while she is being asked.
Task StoryScreen::UnlockCheck(Episode episode)
{
    const auto priceNow = [episode] { return episode.PriceAt(TimeManager::Unixtime()); };
    episode.Price = priceNow();
    while (episode.Price > 0) {
        // Read anew in each round, since it may change while a question is open. A balance below
        // zero is shown as 0, but the amount left afterwards may be negative: 50 with a price of
        // 100 gives -50, and StoryBuy then offers the exchange.
        const int balance = std::max(0, Purse::Balance(episode.Money()));
        QString text = episode.IsMain() ? TextHolder::ReleaseForRingText : TextHolder::ReleaseForChainText;
        auto option = QuestionOption(
            this, {.Text = text.replace(u"{0}"_s, QString::number(episode.Price)),
                   .Title = TextHolder::EpisodeReleaseTitleText,
                   .Yes = TextHolder::EpisodeReleaseButtonText,
                   .Pictures = {{episode.IsMain() ? u"2DStoreMerchandiseIcons/item_014"_s : u"2DStoreMerchandiseIcons/item_013"_s, {}}},
                   .Amount = Words::Balance{.Icon = Purse::Art(episode.Money()), .Before = balance, .After = balance - episode.Price}});
        option->SynopsisTextStr = episode.Synopsis;
        if (co_await Open(this, option) != Answer::OKButton) co_return;
        const int price = priceNow(); // the days of the lower one may have ended while she looked at it
        if (std::exchange(episode.Price, price) == price) break;
    }
    StoryBuy(episode);
}

void StoryScreen::StoryBuy(const Episode &episode)
{
    if (Purse::Balance(episode.Money()) < episode.Price) return ShowExchange(episode);
    Deal::Begin([self = Ref(this), episode]() -> Task {
        // Pay is static and holds its own copy of the episode, so the payment can run to its end
        // even if the screen goes away. Only what follows needs the screen, hence the check of
        // self.
        const auto bought = co_await Pay(episode);
        if (!bought || !self) co_return;
        // Owns builds the rows anew from the stored flags, so it comes before StartStory, whose
        // change to the row it could otherwise write over.
        self->Owns(*bought);
        if (self->IsShowingScreen()) self->StartStory(*bought, false); // else she is on her way elsewhere
    });
}

// The episode as the server has it then; none when it was not sold.
TaskOf<std::optional<Episode>> StoryScreen::Pay(Episode episode)
{
    // One lambda serves both kinds of order; story is the pointer to the member of the answer that
    // holds the episode's state.
    const auto buy = [&](auto order, auto story) -> TaskOf<bool> {
        const auto bought = co_await Purchase::Pay(order);
        if (!bought) co_return false;
        // The answer may carry no state. The purchase still counts, and the flags stay as they
        // were.
        if (const auto &state = (*bought).*story) {
            episode.IsPurchase = state->is_purchase;
            episode.IsRead = state->is_read;
            episode.IsUnlock = state->is_unlock;
        }
        co_return true;
    };
    const bool bought =
        episode.IsMain()
            ? co_await buy(Api::StoryMainBuyRequest{.mst_main_story_id = episode.Id}, &Api::StoryMainBuyResponseData::main_story)
            : co_await buy(Api::StorySubBuyRequest{.mst_sub_story_id = episode.Id}, &Api::StorySubBuyResponseData::sub_story);
    if (!bought) co_return std::nullopt;
    co_return episode;
}

// The list learns it too, or the row would offer it again.
void StoryScreen::Owns(const Episode &episode)
{
    const auto update = [&](auto &stories, auto id) {
        for (auto &story : stories) {
            if (story.*id != episode.Id) continue;
            story.is_purchase = episode.IsPurchase;
            story.is_read = episode.IsRead;
            story.is_unlock = episode.IsUnlock;
        }
    };
    // Main and side stories are numbered separately, so only the lists of the same sort are
    // searched. All three side lists are gone through, and every entry with this id is changed.
    if (episode.IsMain())
        update(mainStoryListData, &Api::StoryListResponseDataMainStories::mst_main_story_id);
    else
        for (SubStories *list : {&subStoryListData, &giftStoryListData, &crossStoryListData})
            update(*list, &Api::StoryListResponseDataSubStories::mst_sub_story_id);
    Rebuild();
}

static std::shared_ptr<PointExchangeDialog::CommonDialogUIDisplayOptionBase>
Asking(std::shared_ptr<PointExchangeDialog::CommonDialogUIDisplayOptionBase> option, Enums::InGameMoney money, int tab)
{
    option->exchangingInGameMoney = money;
    // Turns the tab's number into the name of its enum value, so the main tab is noted as "Main".
    option->Note = QString::fromLatin1(QMetaEnum::fromType<Enums::StoryType>().valueToKey(tab)); // the way back from the store
    return option;
}

void StoryScreen::ShowExchange(const Episode &episode)
{
    auto option = NewOption<PointExchangeDialog::StoryExchangeDialog>(this);
    // This is the whole price and not what she lacks: with 30 in hand and a price of 100 it is
    // 100.
    option->requiringAmount = episode.Price;
    ScreenManager::Instance()->CreateDialogFromPrefabObj(PointExchangeDialog::Template, Asking(option, episode.Money(), Tab()),
                                                         CommonDialogParent);
}

void StoryScreen::OpenExchange(int money)
{
    auto option = Asking(NewOption<PointExchangeDialog::NormalExchangeDialog>(this), Enums::InGameMoney(money), Tab());
    ScreenManager::Instance()->CreateDialogFromPrefabObj(PointExchangeDialog::Template, option, CommonDialogParent);
}

void StoryScreen::StartStory(const Episode &episode, bool isRead)
{
    Play(episode, isRead, {}, false);
    // Changes this one value of the row in place, without building the list again.
    Rows()->Update(episode.Key(), {{u"fresh"_s, false}});
}
} // namespace Drov
