// Whatever she spends and whatever happens meanwhile: she pays once or not at all, and sees what she has.
#include "StoreTest.h"

#include "shell/exchange/PointExchangeDialog.h"
#include "shell/screens/Doors.h"

namespace {
// One thing to buy, sent through every scene of PaysOnceOrNotAtAll. The path is both the request
// that gets counted and the one that gets the fault. Two ways may share a path, as present and
// food do, so the scenes compare counts with the one taken just before.
struct Way {
    const char *name, *path;
    // What the single piece chosen by ask costs. The scenes give her exactly this, one less or
    // seven more, so it has to agree with the price the server charges.
    int price;
    bool free;                                  // free love pays too
    std::function<void(StoreScreenMain *)> ask; // up to the question, with one piece chosen
};
} // namespace

class MoneyTest : public StoreTest {
public:
    std::vector<Way> Ways()
    {
        const auto shelf = [this](Menu menu, int id, bool chooser = false) {
            // Copies menu, id and chooser, because the function runs long after shelf has
            // returned.
            return [=, this](StoreScreenMain *store) {
                store->ShowPage(menu);
                store->Exchange(id);
                Step(.5);
                // Where she chooses how many, nothing is chosen at first; one tap makes it a
                // single piece, so the price in the table holds.
                if (chooser) Tap("add1Button");
            };
        };
        const auto exchange = [this](Enums::InGameMoney money) {
            return [=, this](StoreScreenMain *store) {
                PointExchangeDialog::Open(store, money);
                Step(.5);
                Tap("add1Button");
            };
        };
        return {{"ring", "/exchange/ring", 10, true, exchange(Enums::InGameMoney::Ring)},
                {"chain", "/exchange/chain", 10, false, exchange(Enums::InGameMoney::Chain)},
                {"present", "/store/exchange", 5, true, shelf(Menu::PresentForBf, 1, true)},
                {"food", "/store/exchange", 15, true, shelf(Menu::PetRelated, 3, true)},
                {"gift", "/store/gift/send", 10, false, shelf(Menu::GiftPurchase, 2)},
                {"words", "/todaysword/unlock", 60, false, shelf(Menu::TodayWord, 3)},
                {"yami", "/yamimode/buy", 30, false, shelf(Menu::IllBoy, 1)}};
    }
    // What can be had once is not hers again.
    void Forget(StoreScreenMain *store)
    {
        // Comes first, so that no button or text of the scene before is found in place of the new
        // one.
        CloseDialogs();
        // The server's side of the reset; the next call takes the effect from the client too. With
        // one side left as it was, the offer could not be bought a second time in the later
        // scenes.
        Do(u"set boyfriends.0.todays_words=[] boyfriends.0.mst_yami_mode_effect_id=0 boyfriends.0.yami_mode_expire_at=0"_s);
        player->SetIllBoyData(1, 0, 0, false);
        player->SetCompletedTutorials({Enums::TutorialStep::OruYamiPrologue});
        PlayerDataManager::DefinitionTutorial = {Enums::TutorialStep::OruYamiPrologue};
    }
    void Settle()
    {
        // The outcome is not checked here. A deal that never ends shows in the counts and balances
        // compared afterwards.
        StepUntil([] { return !Deal::Instance()->IsBusy(); }, 30);
        Step(.5);
    }
    void ExpectShown(int love, int freeLove)
    {
        // The client's balance may be put right a little after the deal, so this waits for both
        // numbers; the checks below then print the values if they never came.
        StepUntil([&] { return player->CurrentInGameMoney.PaidLove == love && player->CurrentInGameMoney.FreeLove == freeLove; }, 12);
        EXPECT_EQ(player->CurrentInGameMoney.PaidLove, love);
        EXPECT_EQ(player->CurrentInGameMoney.FreeLove, freeLove);
        // Asks the server anew, so a balance that is right only on the screen fails as well.
        const auto user = AtTheServer();
        EXPECT_EQ(user.love, love);
        EXPECT_EQ(user.free_love, freeLove);
    }
};

TEST_F(MoneyTest, PaysOnceOrNotAtAll)
{
    Meet();
    StoreScreenMain *store = OpenStore();
    ASSERT_TRUE(store);
    for (const Way &way : Ways()) {
        // Holds store by reference, so after a scene has opened a new store the following ones use
        // that. The balance is set before the question, which is worded by what she has, and the
        // count is taken last, so it covers only what happens after the question.
        const auto begin = [&](int love, int freeLove = 0) {
            Forget(store);
            Own(love, freeLove);
            way.ask(store);
            return Asked(way.path);
        };
        {
            SCOPED_TRACE(std::string(way.name) + ": exactly enough, tapped twice");
            const int asked = begin(way.price);
            // The answer takes .4 and the third click comes after .3, so all three clicks fall
            // before it. One request and an empty balance must come of them.
            Fault(QLatin1StringView(way.path) + u" delay=.4 once"_s);
            Click(u"exchangeButton"_s);
            Click(u"exchangeButton"_s);
            Step(.3);
            Click(u"exchangeButton"_s);
            Settle();
            EXPECT_EQ(Asked(way.path), asked + 1);
            ExpectShown(0, 0);
        }
        {
            SCOPED_TRACE(std::string(way.name) + ": one short");
            const int asked = begin(way.price - 1);
            // The two texts differ by the full stop: the question says how much is missing without
            // one, and the refusal ends with one. For a way without a chooser it takes the tap
            // below to bring the refusal up.
            if (!IsShown(u"足りません。"_s)) { // where she chooses how many, she was told already
                EXPECT_TRUE(IsShown(u"あと1足りません"_s));
                Tap("exchangeButton");
            }
            Settle();
            // The refusal is made without the server: not one request goes out.
            EXPECT_EQ(Asked(way.path), asked);
            EXPECT_TRUE(IsShown(u"足りません。"_s));
            ExpectShown(way.price - 1, 0);
        }
        {
            SCOPED_TRACE(std::string(way.name) + ": back and cancel in the middle");
            // The seven over the price are what must be left: with a price of 10 she starts with
            // 17 and ends with 7, though she tried to get out.
            const int asked = begin(way.price + 7);
            Fault(QLatin1StringView(way.path) + u" delay=.4 once"_s);
            Click(u"exchangeButton"_s);
            // Makes sure that the back key is pressed while the deal is running, not before it
            // began.
            ASSERT_TRUE(StepUntil([] { return Deal::Instance()->IsBusy(); }));
            canvas->BackKeyDown();
            Step(.1);
            Click(u"cancelButton"_s);
            Step(.1);
            EXPECT_TRUE(Find(u"exchangeButton"_s) || !Deal::Instance()->IsBusy()) << "it closed before the answer";
            Settle();
            EXPECT_EQ(Asked(way.path), asked + 1);
            ExpectShown(7, 0);
        }
        {
            SCOPED_TRACE(std::string(way.name) + ": charged, but the answer is lost");
            // The server takes the money and its answer gets lost. She is led to the title once,
            // the request is not repeated, and both sides must end up with the seven that are
            // left.
            const int asked = begin(way.price + 7), titles = popups.Titles();
            Fault(QLatin1StringView(way.path) + u" drop once"_s);
            Tap("exchangeButton");
            Settle();
            EXPECT_EQ(popups.Titles(), titles + 1);
            EXPECT_EQ(Asked(way.path), asked + 1);
            ExpectShown(7, 0);
            CloseDialogs();
            // Assigned to the outer variable, because the scenes that follow reach the store
            // through it.
            store = OpenStore();
            ASSERT_TRUE(store);
            if (way.path == "/todaysword/unlock"_L1) {
                const auto owned = Called<Api::StoreListRequest>().Response.data->unlock_todays_word;
                // Exactly one entry for the word she paid for: none would be a loss, two a second
                // purchase.
                EXPECT_EQ(std::ranges::count(owned, 3, &Api::StoreListResponseDataUnlockTodaysWord::mst_todays_word_id), 1);
            }
            if (way.name == "present"_L1) {
                store->ShowPage(Menu::PresentForBf);
                const auto items = Called<Api::UserInfoRequest>().Response.data->items;
                const auto candy = std::ranges::find(items, 3, &Api::DefinitionItem::mst_item_id);
                // An item the server does not list counts as -1, the same number a row shows for
                // what she does not have, so the comparison below holds in that case too.
                const int candies = candy == items.end() ? -1 : candy->number;
                const auto &rows = store->Goods()->Rows();
                const auto row = std::ranges::find_if(rows, [](auto &each) { return each.Data[u"id"_s] == 1; });
                EXPECT_TRUE(row != rows.end() && row->Data[u"have"_s] == candies) << "paid, and not counted";
            }
            if (way.path == "/yamimode/buy"_L1) {
                Called<Api::YamimodeSyncexpireRequest>();
                EXPECT_EQ(player->IllBoyModels.value(1).EffectId, 1) << "paid, and not there";
            }
        }
        {
            SCOPED_TRACE(std::string(way.name) + ": she has less than she sees");
            begin(way.price + 7);
            // Lowers the balance at the server alone, after the question came up. The client still
            // goes by price + 7 and lets the tap through; afterwards both sides must show price -
            // 1.
            Do(u"set love=%1"_s.arg(way.price - 1));
            Tap("exchangeButton");
            Settle();
            ExpectShown(way.price - 1, 0);
        }
        {
            SCOPED_TRACE(std::string(way.name) + ": free love goes first, where it counts");
            begin(way.price, 3);
            Tap("exchangeButton");
            Settle();
            // With a price of 10 and three free: where free love counts, 3 free and 7 paid go and
            // 3 paid remain; elsewhere all 10 paid go and the 3 free stay.
            ExpectShown(way.free ? 3 : 0, way.free ? 0 : 3);
        }
    }
}

TEST_F(MoneyTest, GiftPointsAndFreeGifts)
{
    Meet();
    Do(u"set gift_point=50"_s);
    StoreScreenMain *store = OpenStore();
    ASSERT_TRUE(store);
    Own(5);
    store->ShowPage(Menu::PointExchange);
    Step(.3);
    // She has 50 points and this costs 100, so the tap must not send a request.
    store->Exchange(7); // costs 100
    Step(.5);
    Tap("exchangeButton");
    EXPECT_EQ(Asked("/store/gift/send"), 0);
    CloseDialogs();
    store->Exchange(17); // exactly enough
    Step(.5);
    Tap("exchangeButton");
    Settle();
    EXPECT_EQ(store->GiftPointText(), u"0P"_s);
    EXPECT_TRUE(IsShown(u"贈りました"_s));
    ExpectShown(5, 0);
    CloseDialogs();
    store->ShowPage(Menu::GiftPurchase);
    store->Exchange(1); // the letter of the day
    Step(.5);
    EXPECT_TRUE(IsShown(u"このギフトは無料です"_s));
    EXPECT_FALSE(IsShown(u"有償ラブを使って"_s));
    // His gift has arrived also when the new list does not.
    Fault(u"/store/list code=30001 message=x once"_s);
    Tap("exchangeButton");
    Settle();
    // One request for the gift paid with points and one for the free one; the gift she could not
    // afford sent none.
    EXPECT_EQ(Asked("/store/gift/send"), 2);
    EXPECT_TRUE(IsShown(u"贈りました"_s));
    // Neither points nor a free gift may touch her love.
    ExpectShown(5, 0);
}

// The parameter is the rest of a fault command: once the answer is late, once it is lost. Both
// have to end with one payment and the new boyfriend.
class OtherBoyfriend : public MoneyTest, public testing::WithParamInterface<const char *> {};

TEST_P(OtherBoyfriend, IsPaidOnce)
{
    Meet();
    StoreScreenMain *store = OpenStore();
    ASSERT_TRUE(store);
    // One short of the 200 it costs. The same page stays open while the balance is raised, so the
    // second tap must go by the new one.
    Own(199);
    store->OpenPage(int(Menu::EncounterBoy));
    Step(.5);
    Tap("buyButton");
    Step(.5);
    EXPECT_TRUE(IsShown(u"有償ラブが足りません"_s));
    CloseDialogs();
    Own(200);
    Tap("buyButton");
    Step(.5);
    Fault(u"/user/unlockBoyfriend "_s + QLatin1StringView(GetParam()));
    Tap("exchangeButton");
    Step(.4);
    Tap("buyButton"); // again, while the server thinks
    Settle();
    EXPECT_EQ(Asked("/user/unlockBoyfriend"), 1);
    ExpectShown(0, 0);
    // Chosen by what happened, not by the parameter: a lost answer sends her to the title and she
    // has to get in again, while a late one ends with the message.
    if (popups.Titles())
        EXPECT_TRUE(Play()) << "from the title on";
    else
        EXPECT_TRUE(IsShown(u"彼が、あなたを待っています"_s));
    EXPECT_EQ(PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId, 2) << "paid, and not beside her";
}
INSTANTIATE_TEST_SUITE_P(Money, OtherBoyfriend, testing::Values("delay=.4 once", "drop once"));
