/*
 * Runs the present box through its requests: a test grants presents by command, opens the screen,
 * taps its buttons and compares the dialogs, the rows of both pages and the ring balance. The
 * fixture remembers the screen opened last, and its counting helpers read the rows of that screen,
 * so presents are granted before the box is opened. Several tests make one request fail and then
 * try again, to see that nothing was lost or taken twice. The last one uses no box and covers the
 * question for a store review.
 */
#include "shell/GameTest.h"

#include "engine/storage/SaveStore.h"
#include "shell/review/StoreReviewHelper.h"
#include "shell/status/Purse.h"
#include "store/presents/PresentBoxScreenMain.h"

#include <limits>

class PresentBoxTest : public GameTest {
public:
    // Null until OpenBox has run. Waiting and Received use it without a check, so a test opens the
    // box before it counts.
    PresentBoxScreenMain *box = nullptr;

    void Give(int reward, int times = 1)
    {
        for (int i = 0; i < times; ++i) Do(u"reward %1"_s.arg(reward));
    }
    PresentBoxScreenMain *OpenBox() { return box = Open<PresentBoxScreenMain>(ScreenAddress::PresentBoxScreenAddress, NewOption()); }
    CommonDialogUIType1 *Dialog()
    {
        // Looks at the dialog shown last. None showing and one of another class both give null,
        // which Said turns into an empty string.
        const auto &shown = manager.ShowingDialogs();
        return shown.empty() ? nullptr : dynamic_cast<CommonDialogUIType1 *>(shown.back().Get());
    }
    QString Said() { return Dialog() ? Dialog()->CommonDialogUIDisplayOption()->MessageTextStr : QString(); }
    // Taps, and reads the answer to its end.
    QString TapAndRead(const char *button)
    {
        Tap(button);
        StepUntil([&] { return !Said().isEmpty(); }, 20);
        // Kept before leftButton is tapped, since Said reads whichever dialog is showing at the
        // moment of the call.
        const QString said = Said();
        Step(.5);
        Tap("leftButton");
        // The deal may go on after its words were read. Waiting for it here lets callers count
        // rows and balances straight after the return.
        EXPECT_TRUE(StepUntil([&] { return !deals.IsBusy(); }));
        return said;
    }
    int Waiting()
    {
        // Counting turns the page: this leaves page 0 showing and Received leaves page 1, so a
        // test goes back to page 0 before its next tap.
        box->ShowPage(0);
        return box->Rows()->Count();
    }
    int Received()
    {
        box->ShowPage(1);
        return box->Rows()->Count();
    }
};

TEST_F(PresentBoxTest, MoreThanARequestHoldsComesInTwo)
{
    Meet();
    Give(10, 150); // three rings each
    ASSERT_TRUE(OpenBox());
    // The box may hold more than the 150 given here, so later numbers are worked out from this
    // count.
    const int rings = Purse::Balance(Enums::InGameMoney::Ring), before = Waiting();
    ASSERT_GE(before, 150);
    // One request takes a hundred presents: 100 times three rings makes 300.
    EXPECT_EQ(TapAndRead("getAllItemButton"), u"100件受取りました。\nリング×300"_s);
    EXPECT_EQ(Waiting(), before - 100);
    EXPECT_EQ(Received(), 100);
    box->ShowPage(0);
    Tap("getAllItemButton");
    Tap("getAllItemButton"); // the second tap finds the first under way, or its words
    EXPECT_TRUE(StepUntil([&] { return Said().startsWith(u"%1件受取りました。"_s.arg(before - 100)); }));
    // One request for the first hundred and one for the rest; the extra tap adds none. In the end
    // 150 times three rings, 450, have come in.
    EXPECT_EQ(Asked("/presentbox/receive"), 2);
    EXPECT_EQ(Purse::Balance(Enums::InGameMoney::Ring), rings + 450);
}

TEST_F(PresentBoxTest, WhatHasNoRoomStays)
{
    Meet();
    const auto *candy = MasterDataDeserializer::Instance().mst_reward_details.First(&Mst_reward_details::mst_reward_id, 13);
    ASSERT_TRUE(candy);
    // Leaves room for one more, so of the three presents given next one fits and two must stay.
    Do(u"item %1 98"_s.arg(candy->mst_item_id)); // of 99
    Give(13, 3);
    ASSERT_TRUE(OpenBox());
    const int before = Waiting();
    EXPECT_TRUE(TapAndRead("getAllItemButton").contains(u"受取れなかったプレゼントがあります"_s));
    EXPECT_EQ(Waiting(), 2);
    // Whatever else was waiting is received; only the two without room are missing here.
    EXPECT_EQ(Received(), before - 2);
    box->ShowPage(0);
    Frame();
    // The stock is full by now, so taking a single present fails too and the count stays at two.
    EXPECT_TRUE(TapAndRead("generalButton").contains(u"プレゼントは残っています"_s));
    EXPECT_EQ(Waiting(), 2);
}

TEST_F(PresentBoxTest, AnAnswerThatSaysNothingChangesNothing)
{
    Meet();
    Give(10);
    ASSERT_TRUE(OpenBox());
    const int rings = Purse::Balance(Enums::InGameMoney::Ring), before = Waiting();
    Do(u"fault /presentbox/receive no once"_s);
    Tap("getAllItemButton");
    ASSERT_TRUE(StepUntil([&] { return !deals.IsBusy(); }));
    // Gives a late dialog time to appear before its absence is checked.
    Step(1);
    EXPECT_EQ(Said(), QString());
    EXPECT_EQ(Waiting(), before);
    EXPECT_EQ(Purse::Balance(Enums::InGameMoney::Ring), rings);
    // The fault was for one request, so the same presents can still be taken with a second try.
    EXPECT_FALSE(TapAndRead("getAllItemButton").isEmpty());
    EXPECT_EQ(Waiting(), 0);
}

TEST_F(PresentBoxTest, SaysWhatWasInside)
{
    Meet();
    ASSERT_TRUE(OpenBox());
    // Empties the box first, so that the present given next is the only row and the words speak of
    // it alone.
    if (Waiting()) TapAndRead("getAllItemButton");
    // Reward 10 holds one kind and is told in one phrase; reward 28 holds two, and each gets its
    // own line with its number.
    for (const auto &[reward, words] :
         {std::pair(10, u"リングを\n3個受取りました。"_s), std::pair(28, u"とろとろまぐろ缶を2個\n山のチモシーを2個\n受取りました。"_s)}) {
        Give(reward);
        ASSERT_TRUE(OpenBox());
        EXPECT_EQ(TapAndRead("generalButton"), words);
        EXPECT_EQ(Waiting(), 0);
    }
}

TEST_F(PresentBoxTest, EveryKindThatCameAtOnceIsNamedAndShown)
{
    Meet();
    ASSERT_TRUE(OpenBox());
    if (Waiting()) TapAndRead("getAllItemButton");
    for (const int reward : {6, 8, 15, 16, 19, 21, 22}) Give(reward); // ten kinds
    ASSERT_TRUE(OpenBox());
    Tap("getAllItemButton");
    // TapAndRead would tap the dialog away, and its icons are still needed below.
    ASSERT_TRUE(StepUntil([&] { return !Said().isEmpty(); }, 20));
    EXPECT_EQ(Dialog()->CommonDialogUIDisplayOption()->ItemIcons.size(), 10u);
    // Each kind is written with one × before its number, so ten signs mean ten names.
    EXPECT_EQ(Said().count(u'×'), 10);
}

TEST_F(PresentBoxTest, AFailureChangesNothingAndWhatIsGoneLeavesTheList)
{
    Meet();
    Give(10, 2);
    Fault(u"/presentbox/list code=20440 once"_s);
    ASSERT_TRUE(OpenBox()) << "the screen opens without its list";
    EXPECT_FALSE(box->property("loaded").toBool());
    manager.CleanAllGlobalDialogs();
    Frame();
    ASSERT_TRUE(OpenBox());
    const int before = Waiting();
    Fault(u"/presentbox/receive drop once"_s); // the server gave, and she did not hear of it
    Tap("generalButton");
    EXPECT_TRUE(StepUntil([&] { return !deals.IsBusy(); }, 60));
    manager.CleanAllGlobalDialogs();
    Frame();
    ASSERT_TRUE(OpenBox()) << "from the title on";
    // The present whose answer was dropped has already left the waiting page, hence one less than
    // before.
    EXPECT_TRUE(TapAndRead("getAllItemButton").startsWith(u"%1件受取りました。"_s.arg(before - 1)));
    EXPECT_EQ(Received(), before) << "with the one whose answer was lost";

    Give(10);
    ASSERT_TRUE(OpenBox());
    // Calls the endpoint directly, past the screen, so the open box still lists a present that the
    // server has already handed out.
    Api::Endpoint<Api::PresentboxReceiveRequest> elsewhere; // on her other phone
    elsewhere.Request.tbl_present_ids = {box->Rows()->Rows().first().Data[u"id"_s].toInt()};
    ASSERT_TRUE(Call(elsewhere));
    EXPECT_TRUE(TapAndRead("getAllItemButton").contains(u"もう箱の中にありません"_s));
    EXPECT_EQ(Waiting(), 0);
}

TEST_F(PresentBoxTest, AsksForAReviewOnceAndLeavesHerAloneAfterwards)
{
    Meet();
    // Returns false if no dialog came up in time, which is how the test tells that she was left
    // alone.
    const auto ask = [&](const char *button) {
        StoreReviewHelper::AskRequestReview(StoreReviewHelper::Type::Gift);
        if (!StepUntil([&] { return Dialog(); }, 1)) return false;
        Step(.5);
        Tap(button);
        Step(1);
        return true;
    };
    EXPECT_TRUE(ask("leftButton"));
    ASSERT_TRUE(Dialog()) << "she may have a reason to tell";
    Tap("leftButton");
    ASSERT_TRUE(StepUntil([&] { return !Dialog(); }));
    EXPECT_FALSE(ask("rightButton"));
    // Moves the saved date one second into the past, which makes the next question due without
    // waiting.
    SaveStore::Get().Save<qint64>(u"StoreReviewDate"_s, TimeManager::UnixTimeMilliSeconds() - 1000);
    EXPECT_TRUE(ask("rightButton"));
    // The largest qint64 is a date that no clock reaches, so the question does not come due again.
    EXPECT_EQ(SaveStore::Get().Load<qint64>(u"StoreReviewDate"_s), std::numeric_limits<qint64>::max());
    EXPECT_FALSE(Dialog());
}
