/*
 * Plays, views, buys and leaves things in the album panels of the memory box, then compares what
 * the panel shows with what the server was asked. Enter opens a fresh box at one panel, the test
 * calls that panel's own methods, and RowOf and Asked read the outcome. Answers arrive some frames
 * later, so checks that depend on the server wait with StepUntil. Several tests arm a server fault
 * first, to see that a lost or refused answer leaves the panel in the right state.
 */
#include "common/Hers.h"
#include "memories/MemoriesTest.h"

#include "memories/albums/MemoryPictureScreen.h"
#include "memories/albums/MessageAlbumScreen.h"
#include "memories/albums/TheaterScreen.h"
#include "memories/albums/TodayWordScreen.h"
#include "memories/albums/VideoAlbumScreen.h"
#include "records/endpoints/TodaysWord.h"
#include "shell/dialogs/CommonDialogUIType1.h"
#include "shell/exchange/ItemExchangeDialog.h"
#include "shell/music/ScreenBGMPlayer.h"
#include "shell/sound/SoundManager.h"
#include "shell/status/Purse.h"

class AlbumTest : public MemoriesTest {
public:
    SoundManager sounds;
    ScreenBGMPlayer music;

    void SetUp() override
    {
        GameTest::SetUp();
        DrawEvery = 20;
        Meet();
        LoadIndexes();
        music.Init();
    }
    void TearDown() override
    {
        sounds.UnloadAllCueSheets();
        GameTest::TearDown();
    }
    // A failed assertion inside OpenBox returns from OpenBox alone, not from the test. A box that
    // did not open therefore ends up here as null, and the caller has to assert the result itself.
    template<class Panel> Panel *Enter(MemoryPanelType type)
    {
        OpenBox(type);
        return box ? box->Panel<Panel>() : nullptr;
    }
    // The index is used unchecked, so ask only for an id that the panel lists. The map is a copy:
    // to see a later change, call this again.
    static QVariantMap RowOf(RowModel *rows, int id) { return rows->Rows()[rows->IndexOf(QString::number(id))].Data; }
    static int Playing(const QObject *panel) { return panel->property("playing").toInt(); }
};

TEST_F(AlbumTest, OneTapePlaysAndOnlyItsOwnEndEndsIt)
{
    auto *album = Enter<MessageAlbumScreen>(MemoryPanelType::Message);
    ASSERT_TRUE(album);
    Step(.1);
    EXPECT_FALSE(music.IsBGMPlaying());
    EXPECT_TRUE(RowOf(album->Rows(), 2)[u"fresh"_s].toBool());
    album->Play(3); // locked
    EXPECT_EQ(Playing(album), 0);
    album->Play(1);
    EXPECT_EQ(Playing(album), 1);
    // Starting tape 2 replaces tape 1. The end of tape 1 is still reported afterwards and must not
    // set playing back to 0.
    album->Play(2);
    Step(1); // the first one's end is told by now
    EXPECT_EQ(Playing(album), 2);
    EXPECT_FALSE(RowOf(album->Rows(), 2)[u"fresh"_s].toBool());
    album->Play(2);
    EXPECT_EQ(Playing(album), 0) << "a second tap stops it";
    album->Play(2);
    EXPECT_EQ(Playing(album), 2);
    EXPECT_TRUE(StepUntil([&] { return !Playing(album); }, 30)) << "its own end";
    // Tape 1 has been started once and tape 2 twice, which makes three starts but only two
    // requests: hearing a tape again is not reported again, and the locked tape 3 is not reported
    // at all.
    EXPECT_EQ(Asked("/memories/watch/voice"), 2);
    album->Play(1);
    // Changing the tab stops the tape that plays on the tab she leaves.
    album->ShowTab(1);
    EXPECT_EQ(Playing(album), 0);
    album->ShowTab(0);

    // Without cue sheets the tape has no sound whose end could be told, so playing has to fall
    // back to 0 without it.
    sounds.UnloadAllCueSheets();
    album->Play(1);
    Step(.1);
    EXPECT_EQ(Playing(album), 0) << "nothing can be heard";
    box->Back();
    Settle();
    // The background music was silent in the album, as checked at the start, and comes back once
    // she leaves.
    EXPECT_TRUE(music.IsBGMPlaying());
    EXPECT_EQ(Badge("message"), 0);
}

// Back works from the inside out: the first one closes the picture or film and keeps the album,
// and only the next one leaves the album.
TEST_F(AlbumTest, WhatLiesOpenClosesBeforeItsAlbum)
{
    Do(u"did \"main_story 1 2\""_s);
    auto *album = Enter<MemoryPictureScreen>(MemoryPanelType::Picture);
    ASSERT_TRUE(album);
    album->View(2); // locked
    // The locked picture did not open, so GoBack finds nothing to close and says false.
    EXPECT_FALSE(album->GoBack());
    for (int times = 0; times < 2; ++times) {
        album->View(1);
        EXPECT_EQ(album->property("viewing"), u"2DStillImages/still_01_04"_s);
        Step(.3);
        box->Back();
        EXPECT_EQ(album->property("viewing"), QString());
        EXPECT_FALSE(box->IsTop());
    }
    // The loop viewed picture 1 twice, but only the first view was reported.
    EXPECT_EQ(Asked("/memories/watch/still"), 1);

    auto *calls = Enter<VideoAlbumScreen>(MemoryPanelType::Video);
    ASSERT_TRUE(calls);
    const auto *movie = calls->findChild<PlayMoviePanel *>();
    calls->Play(1);
    // Waiting for both conditions means that Back meets a film that is really running and whose
    // viewing has already been reported.
    ASSERT_TRUE(StepUntil([&] { return movie->Active() && Asked("/memories/watch/video") == 1; }));
    box->Back();
    Frame();
    EXPECT_FALSE(movie->Active());
    EXPECT_FALSE(box->IsTop());
    box->Back();
    EXPECT_TRUE(box->IsTop());
}

// Reporting what she has looked at happens behind her back. A failed call elsewhere can bring up a
// message and the title; here the log of popups has to stay empty.
TEST_F(AlbumTest, WhatSheOnlyLooksAtNeverThrowsHerOut)
{
    Do(u"did \"main_story 1 2\""_s);
    Fault(u"/memories/watch/still lose once"_s);
    Fault(u"/memories/watch/voice drop times=2"_s);
    auto *album = Enter<MemoryPictureScreen>(MemoryPanelType::Picture);
    ASSERT_TRUE(album);
    album->View(1);
    EXPECT_TRUE(StepUntil([&] { return Asked("/memories/watch/still") == 1; })) << "it would be new again";
    ASSERT_TRUE(Enter<MessageAlbumScreen>(MemoryPanelType::Message));
    box->Panel<MessageAlbumScreen>()->Play(2);
    // Play was called once, so the second request is the panel trying again after the first answer
    // was dropped.
    ASSERT_TRUE(StepUntil([&] { return Asked("/memories/watch/voice") == 2; }));
    Step(1);
    EXPECT_TRUE(popups.Log.isEmpty()) << popups.Log.join(u' ').toStdString();
}

// On a slow line: the row that she taps last is still marked as the one that holds.
TEST_F(AlbumTest, TheWordsThatSheTapsLastAreHersAlsoWhenSheLeavesAtOnce)
{
    ASSERT_TRUE(Enter<TodayWordScreen>(MemoryPanelType::TodayWord));
    Step(.5);
    // The slow answer keeps the first choice under way while she taps the second row and leaves
    // the panel.
    Fault(u"/todaysword/set delay=1"_s);
    Click(FindText(u"受け取らない"_s));
    ASSERT_TRUE(StepUntil([&] { return Asked("/todaysword/set") == 1; }));
    Click(FindText(u"オルのおはよう便"_s));
    Step(.3);
    box->Back();
    // The second choice still has to reach the server although its panel was left right after the
    // tap.
    ASSERT_TRUE(StepUntil([&] { return Asked("/todaysword/set") == 2; }));
    auto *words = Enter<TodayWordScreen>(MemoryPanelType::TodayWord);
    ASSERT_TRUE(words);
    EXPECT_TRUE(RowOf(words->Rows(), 1)[u"current"_s].toBool());
}

TEST_F(AlbumTest, ASetOfWordsIsChosenBoughtAndOpened)
{
    Do(u"set love=100"_s);
    PlayerDataManager::Instance()->SetPaidLoveAmount(100);
    Hers::Save(GlobalVariables::DisplayedTodayWordIdsSaveKey, std::vector<int>{3, 9});
    auto *words = Enter<TodayWordScreen>(MemoryPanelType::TodayWord);
    ASSERT_TRUE(words);
    // Opening the panel writes the listed ids in among the saved ones: {3, 9} becomes {1, 3, 0,
    // 9}, and 9 is not lost. Row 3 was saved before and so is not fresh; row 1 was not saved and
    // is.
    EXPECT_EQ(Hers::Load<std::vector<int>>(GlobalVariables::DisplayedTodayWordIdsSaveKey), (std::vector<int>{1, 3, 0, 9}));
    const auto row = [&](int id, const char *what) { return RowOf(words->Rows(), id)[QLatin1StringView(what)].toBool(); };
    EXPECT_TRUE(row(1, "fresh") && row(1, "current") && !row(3, "fresh") && row(3, "locked"));

    // The first choice is refused, so the mark must be on row 1 afterwards. The fault holds once,
    // and the same choice then succeeds.
    Fault(u"/todaysword/set code=20003 once"_s);
    words->SetCurrentCategory(0);
    Step(1);
    EXPECT_TRUE(row(1, "current"));
    words->SetCurrentCategory(0);
    EXPECT_TRUE(StepUntil([&] { return row(0, "current") && !row(1, "current"); }));

    words->BuyTodayWordCategory(3);
    ASSERT_TRUE(StepUntil([&] { return Dialog() && Dialog()->Interactable(); }));
    dynamic_cast<ItemExchangeDialog *>(Dialog())->Exchange();
    // The exchange dialog gives way to a plain message once the purchase is through, so the type
    // of the dialog on top tells the two stages apart.
    ASSERT_TRUE(StepUntil([&] { return dynamic_cast<CommonDialogUIType1 *>(Dialog()) && Dialog()->Interactable(); }));
    // Of the 100 paid love, the set cost 60.
    EXPECT_EQ(Purse::Balance(Enums::InGameMoney::PaidLove), 40);
    Dialog()->OnAndroidBackButtonPressed();
    EXPECT_TRUE(StepUntil([&] { return !row(3, "locked"); }));
    // Row 0 is current before these two calls, so a mark on row 1 can only come from the second
    // choice.
    words->SetCurrentCategory(3);
    words->SetCurrentCategory(1); // she changes her mind before the answer is there
    EXPECT_TRUE(StepUntil([&] { return row(1, "current"); }));

    words->ShowTheater(3); // hers, and still empty
    Settle();
    auto *theater = box->Panel<TheaterScreen>();
    ASSERT_TRUE(theater);
    EXPECT_EQ(theater->property("unlockNum"), u"００/０７"_s);
    // With none of its seven words unlocked there is nothing to play: no dialog opens and nothing
    // is reported as read.
    theater->PlayAll(true);
    Step(.5);
    EXPECT_FALSE(Dialog());
    EXPECT_EQ(Asked("/todaysword/read"), 0);
    box->Back();
    EXPECT_FALSE(row(1, "fresh"));
    EXPECT_TRUE(row(1, "current"));
}

TEST_F(AlbumTest, ThePlayEndsRepeatsAndPauses)
{
    Api::Endpoint<Api::TodayswordUnlockRequest> buy;
    buy.Request.mst_todays_word_id = 3;
    ASSERT_TRUE(Call(buy) && buy.Ok());
    // The second set gets three words, two of them new. That leaves 3 - 2 = 1 word she already
    // knows, so its rows read 0, 1, 1 in the check below.
    Do(u"set boyfriends.0.todays_words.0.max_word_no=1 boyfriends.0.todays_words.1.max_word_no=3 boyfriends.0.todays_words.1.new_count=2"_s);
    ASSERT_TRUE(Enter<TodayWordScreen>(MemoryPanelType::TodayWord));
    box->Open(MemoryPanelType::Theater, 3);
    Settle();
    auto *theater = box->Panel<TheaterScreen>();
    ASSERT_TRUE(theater);
    // The words are reported as read on entering, yet the rows keep their fresh marks for this
    // visit.
    ASSERT_TRUE(StepUntil([&] { return Asked("/todaysword/read") == 1; }));
    QString fresh;
    for (const auto &row : theater->Rows()->Rows()) fresh += row.Data[u"fresh"_s].toBool() ? u'1' : u'0';
    EXPECT_EQ(fresh, u"011"_s);

    theater->PlayAll(false);
    const Ref<UIBase> play(Dialog());
    ASSERT_TRUE(play);
    // The handle turns null when the dialog goes away, so the word is looked up only while it is
    // there.
    const auto word = [&] { return play ? play->property("word").toString() : QString(); };
    const QString first = word();
    play->setProperty("wordDisplayTime", .4);
    ASSERT_TRUE(StepUntil([&] { return word() != first; }, 3));
    const QString second = word();
    QMetaObject::invokeMethod(play.Get(), "SwitchPause");
    // 1.5 is more than three times the display time of .4, so a play that ignored the pause would
    // have moved on.
    Step(1.5);
    EXPECT_EQ(word(), second);
    QMetaObject::invokeMethod(play.Get(), "SwitchPause");
    QMetaObject::invokeMethod(play.Get(), "SwitchRepeat");
    EXPECT_TRUE(StepUntil([&] { return word() == first; }, 5)) << "once more from the beginning";
    // With repeat switched off again the play runs to its last word and closes its dialog.
    QMetaObject::invokeMethod(play.Get(), "SwitchRepeat");
    EXPECT_TRUE(StepUntil([&] { return !play; }, 8));

    box->Back();
    box->Open(MemoryPanelType::Theater, 1); // he says these, and takes his time
    Settle();
    theater = box->Panel<TheaterScreen>();
    ASSERT_TRUE(theater);
    theater->PlayAll(false);
    const Ref<UIBase> spoken(Dialog());
    ASSERT_TRUE(spoken);
    spoken->setProperty("wordDisplayTime", .4);
    // The display time of .4 is long over, but a spoken word also waits for its voice. Stopping
    // the cue below releases it.
    Step(1.5);
    EXPECT_TRUE(spoken) << "he is not through yet";
    sounds.Stop(GlobalVariables::GetTodayWordCueSheet(u"word01_001"_s), u"word01_001"_s);
    EXPECT_TRUE(StepUntil([&] { return !spoken; }, 3));
    theater->PlayAll(false);
    const Ref<UIBase> silent(Dialog());
    silent->setProperty("wordDisplayTime", .4);
    sounds.UnloadAllCueSheets();
    EXPECT_TRUE(StepUntil([&] { return !silent; }, 5)) << "words that cannot be heard are passed over like silent ones";
}
