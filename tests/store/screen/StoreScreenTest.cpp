/*
 * Opens the store in many ways and checks where it leads, which shelf it shows and what its rows
 * say. The tests act through the store's own methods or taps, let some time pass, and then read
 * the page, the rows or the texts on the screen. Where a list fails to arrive, the fault holds for
 * one request, so the next one can make up for it. The receipt is checked without a screen, from
 * an answer written out in the test.
 */
#include "StoreTest.h"

#include "masterdata/MasterDataDeserializer.h"
#include "shell/exchange/ItemExchangeDialog.h"

// Keeps the order of the rows, so two equal lists mean the same goods in the same places.
static QStringList Names(const RowModel *rows)
{
    QStringList names;
    for (const auto &row : rows->Rows()) names << row.Data[u"name"_s].toString();
    return names;
}

TEST_F(StoreTest, LeadsBackToWhateverOpenedIt)
{
    Meet();
    using A = ScreenAddress;
    // The note goes into the options along with the screen type, and address is the screen that
    // the back button must start to load.
    struct Case {
        ScreenType from;
        QString note, address;
    };
    const Case cases[] = {{ScreenTypes::Home, {}, A::MainScreenAddress},
                          {ScreenTypes::Mission, {}, A::MainScreenAddress},
                          {ScreenTypes::Etc, {}, A::EtcScreenAddress},
                          {ScreenTypes::Chat, u"Present"_s, A::ChatScreenAddress},
                          {ScreenTypes::PetCamera, u"PurchaseFlow"_s, A::PetCameraScreenAddress},
                          {ScreenTypes::Story, u"Gift"_s, A::StoryAddress},
                          {ScreenTypes::TwoMemory, u"TodayWord"_s, A::TwoMemoryScreenAddress},
                          {ScreenTypes::Album, {}, A::AlbumScreenAddress},
                          {ScreenTypes::AppConfig, {}, A::AppConfigScreenAddress},
                          {ScreenTypes::PresentBox, {}, A::PresentBoxScreenAddress},
                          {ScreenTypes::Title, {}, A::MainScreenAddress}, // from nowhere she gets home
                          {ScreenType(), {}, A::MainScreenAddress}};
    for (const Case &each : cases) {
        SCOPED_TRACE(each.from.Name().toStdString());
        StoreScreenMain *store = OpenStore(Menu::PresentForBf, each.from, each.note);
        ASSERT_TRUE(store);
        QString asked;
        // Other things are loaded as well, so only the kind Screen counts. The handler writes to a
        // variable of this pass, which outlives the cleanup at the end of the pass.
        manager.OnScreenBeginLoading.Add(store, [&](const QString &address, const QString &kind) {
            if (kind == u"Screen"_s) asked = address;
        });
        Step(.1);
        store->OnAndroidBackButtonPressed();
        StepUntil([&] { return !asked.isEmpty(); }, 2);
        EXPECT_EQ(asked.toStdString(), each.address.toStdString());
        // Only the start of the loading matters. The rest is broken off and every screen removed,
        // so that the next case begins with nothing from this one.
        manager.KillCurrentFinalizeCoroutines();
        manager.DestroyAllLoadingScreen();
        manager.DestroyAllScreenAndFooterObjectsFromParents();
        Step(.2);
    }
}

TEST_F(StoreTest, OpensOnTheShelfThatWasAskedFor)
{
    Meet();
    Do(u"set gift_point=100"_s);
    // An empty page means that no shelf is open: with None none was asked for, and EncounterBoy
    // does not count as one.
    for (const auto &[menu, page] :
         {std::pair(Menu::None, ""), {Menu::PetRelated, "PetRelated"}, {Menu::EncounterBoy, ""}, {Menu::IllBoy, "IllBoy"}}) {
        StoreScreenMain *store = OpenStore(menu);
        ASSERT_TRUE(store);
        EXPECT_EQ(store->Page(), QLatin1StringView(page));
    }
    StoreScreenMain *store = OpenStore(Menu::GiftPurchase);
    ASSERT_TRUE(store);
    Step(.5);
    // She has 100 points from the start of the test, so the gift shelf opens with the notice that
    // they are full, and its right button leads to where they are spent.
    EXPECT_TRUE(IsShown(u"ギフトポイントがいっぱいです"_s));
    Tap("rightButton");
    Step(.4);
    EXPECT_EQ(store->Page(), u"PointExchange"_s);
}

// A menu whose goods did not arrive asks for them again.
TEST_F(StoreTest, AMissingListIsAskedForAtTheNextDoor)
{
    Meet();
    Fault(u"/store/list code=30001 message=x once"_s);
    StoreScreenMain *store = OpenStore();
    ASSERT_TRUE(store);
    store->OpenPage(int(Menu::PresentForBf));
    // The first list failed when the store opened, so rows can only come from a second request
    // made on the way to the shelf.
    ASSERT_TRUE(StepUntil([&] { return store->Goods()->Count() > 3; }));
    const QStringList before = Names(store->Goods());
    Fault(u"/store/history code=30001 message=x once"_s);
    store->OnPurchaseHistoryPressed();
    Step(1);
    // A history that fails must not lead her away or empty the shelf she was on.
    EXPECT_EQ(store->Page(), u"PresentForBf"_s);
    EXPECT_EQ(Names(store->Goods()), before);
}

TEST_F(StoreTest, OnlyWhatWasFullyThereIsNoLongerNew)
{
    Meet();
    StoreScreenMain *store = OpenStore(Menu::None);
    ASSERT_TRUE(store);
    Step(1);
    store->OpenPage(int(Menu::GiftPurchase));
    Step(1);
    // Reads the saved marks themselves, not what the list draws.
    const auto isNew = [](int gift) {
        return PlayerDataManager::NewManagerInstance.IsNew(NewMarkManager::DisplayedGachaProductIdsSaveKey, gift);
    };
    EXPECT_FALSE(isNew(1)) << "the first of the shelf";
    // These lie further down the shelf and have not been in view, so they keep their mark until
    // the list is scrolled.
    for (const int below : {5, 6, 8}) EXPECT_TRUE(isNew(below)) << below;
    QQuickItem *list = Find(u"giftItemList"_s);
    ASSERT_TRUE(list);
    QMetaObject::invokeMethod(list, "positionViewAtEnd");
    Step(.2);
    EXPECT_FALSE(isNew(8));
}

TEST_F(StoreTest, AnExchangeChangesEveryOfferOfTheSameThing)
{
    Meet();
    StoreScreenMain *store = OpenStore(Menu::PresentForBf);
    ASSERT_TRUE(store);
    Own(1000, 0);
    store->Exchange(7); // the jar holds twelve
    Step(.5);
    Tap("add1Button");
    // Taken while the question is still the last dialog shown; the tap on exchangeButton further
    // down brings up others.
    const auto *dialog = dynamic_cast<ItemExchangeDialog *>(manager.ShowingDialogs().back().Get());
    ASSERT_TRUE(dialog);
    EXPECT_EQ(dialog->Balances().back().toMap()[u"label"_s], u"いちごキャンディ"_s);
    // She had none, and one jar makes twelve candies; the dialog counts the candies, not the jar.
    EXPECT_EQ(dialog->Balances().back().toMap()[u"after"_s], u"12"_s);
    Tap("exchangeButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown(u"を入手しました"_s); }));
    // Offers 1 and 7 give the same candy, so one exchange has to reach both rows: 12 for the
    // candy, and -1 for the jar, which is not a thing she can have.
    for (const auto &row : store->Goods()->Rows())
        if (const int id = row.Data[u"id"_s].toInt(); id == 1 || id == 7)
            EXPECT_EQ(row.Data[u"have"_s], id == 1 ? 12 : -1) << "she has candies, not jars";
    // Later: she is told where, and need not be told again.
    Step(.4);
    Tap("leftButton");
    Step(.6);
    EXPECT_TRUE(IsShown(u"プレゼントすることができます"_s));
    CloseDialogs();
    // Nothing is charged for what she could not hold.
    Do(u"item 3 85"_s);
    store->Exchange(7);
    Step(.5);
    Tap("add1Button");
    Tap("exchangeButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown(u"ストックがいっぱい"_s); }));
    // 1000 less the 50 for the first jar. The second found no room and cost nothing.
    EXPECT_EQ(AtTheServer().love, 950);
}

TEST_F(StoreTest, AYamiEffectClosesItsShelfUntilItEnds)
{
    Meet();
    StoreScreenMain *store = OpenStore(Menu::IllBoy);
    ASSERT_TRUE(store);
    // One text for each row, joined by a bar, so two rows without a notice give a single bar. Line
    // breaks are taken out to keep the expected words plain.
    const auto notices = [&] {
        QStringList texts;
        for (const auto &row : store->Goods()->Rows()) texts << row.Data[u"notice"_s].toString().remove(u'\n');
        return texts.join(u'|').toStdString();
    };
    EXPECT_EQ(notices(), "|");
    // Built in the time zone that TimeManager uses, so the hour in the notice matches on any
    // machine.
    const int end = int(QDateTime(QDate(2026, 12, 27), QTime(20, 14), TimeManager::Now().timeZone()).toSecsSinceEpoch());
    player->SetIllBoyData(1, 1, end, true);
    // The rows follow the change at once, without reopening. The effect in use says until when it
    // lasts, and the other one names what is in its way.
    EXPECT_EQ(notices(), "2026年12月27日 20:14まで効果中|ヤミイロの香水「三日月」の効果中は交換できません");
    player->SetIllBoyData(1, 0, 0, false);
    player->SetIllBoyData(1, 99, end, true);
    EXPECT_EQ(notices(), "の効果中は交換できません|の効果中は交換できません") << "one that the tables do not know";
    player->SetIllBoyData(1, 0, 0, false);
    EXPECT_EQ(notices(), "|");
}

TEST_F(StoreTest, TheReceiptBeginsWithTheNewest)
{
    Meet();
    const auto &master = MasterDataDeserializer::Instance();
    Api::StoreHistoryResponseData data;
    // Entries are an id, a time and a number. The one with id 999 is unknown to the tables and
    // left out, though it would be the newest; the 10000 pieces appear as 9999+.
    data.present = {{6, 100, 1}, {1, 300, 10000}, {999, 400, 1}};
    data.gift_buy = {{1, 300, 1}};
    data.gift_exchange = {{7, 200, 1}};
    data.unlock_boyfriend = {{2, 50}};
    const auto rows = HistoryRows(master, data);
    QStringList lines;
    for (const auto &row : rows) {
        QStringList line;
        // A -1 marks a column that does not apply: the guitar, paid with points, has its 100 there
        // and -1 for both kinds of love.
        for (const char *part : {"name", "number", "free", "paid", "points"}) line << row.Data[QLatin1StringView(part)].toString();
        lines << line.join(u' ');
    }
    const QStringList expected{u"手書きの手紙 1 -1 0 -1"_s, // of two at once the later one of the answer
                               u"いちごキャンディ 9999+ 5 5 -1"_s, u"アコースティックギター 1 -1 -1 100"_s,
                               u"映画のペアチケット 1 0 50 -1"_s, u"イベと出会う 1 -1 200 -1"_s};
    EXPECT_EQ(lines.join(u'\n').toStdString(), expected.join(u'\n').toStdString());
}
