/*
 * Opens the page about a boyfriend through the screen manager and looks at it in three situations:
 * with everything at hand, with the request for his condition failing, and while she switches to
 * the other one. Both tests load the indexes and call Meet before a page is opened, and both clear
 * away open dialogs before they check whether a tap brings one up.
 */
#include "chat/info/BoyInfoScreenMain.h"
#include "common/Him.h"
#include "shell/GameTest.h"

class BoyInfoTest : public GameTest {
public:
    BoyInfoScreenMain *OpenInfo()
    {
        return Open<BoyInfoScreenMain>(ScreenAddress::BoyInfoScreenAddress, NewOption<BoyInfoDisplayOption>());
    }
};

TEST_F(BoyInfoTest, ShowsWhatHeDoesAndStaysWhenNobodyKnows)
{
    LoadIndexes();
    // Meeting ibe decides whose page opens; the name Ibe and the "_02" in the animation below
    // follow from it.
    Meet(u"ibe"_s);
    auto *info = OpenInfo();
    ASSERT_TRUE(info);
    EXPECT_EQ(info->BoyProfile()[u"english"_s].toString(), u"Ibe"_s);
    EXPECT_FALSE(info->property("doing").toString().isEmpty());
    EXPECT_TRUE(info->property("boyAnimation").toString().contains(u"_02"_s)) << qPrintable(info->property("boyAnimation").toString());
    EXPECT_TRUE(StepUntil([&] { return Asked("/mission/progressInfo") == 1; }));

    // Fails once, for the second opening alone. The page still has to open, with an empty line
    // instead of what he is doing.
    Fault(u"/boyfriend/condition code=20440 once"_s);
    ASSERT_TRUE(info = OpenInfo());
    EXPECT_EQ(info->property("doing").toString(), QString());
    // Any dialog left from opening the page would otherwise pass for the one the tap has to bring.
    manager.CleanAllGlobalDialogs();
    Frame();
    Tap("movieButton"); // no film on this device
    EXPECT_TRUE(StepUntil([&] { return !manager.ShowingDialogs().empty(); }, 2)) << "she is told, and can go on";
}

TEST_F(BoyInfoTest, TheSwitchShowsThePageOfTheOther)
{
    LoadIndexes();
    Meet();
    Do(u"set love=9999"_s);
    Api::Endpoint<Api::UserUnlockBoyfriendRequest> unlock;
    unlock.Request.cap_name = u"ibe"_s;
    // Both are needed to switch to: the request has to get through and the server has to agree.
    ASSERT_TRUE(Call(unlock) && unlock.Ok());
    ASSERT_TRUE(Open<ScreenBase>(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>()));
    manager.CleanAllGlobalDialogs();
    ASSERT_TRUE(OpenInfo());
    Step(.5);
    const int before = Him::Selected().Id;
    // The ids are 1 and 2, so 3 minus the one gives the other.
    const Him &other = Him::Of(3 - before);
    const QString button = u"switchButton%1"_s;
    // On a slow line nothing else can be touched: it would open with his face and reach the other.
    Do(u"fault /user/changeactive delay=2 once"_s);
    Tap(qPrintable(button.arg(other.Id)));
    // Waits until the change is really under way; a click before that would not test the lock.
    ASSERT_TRUE(StepUntil([&] { return deals.IsBusy(); }));
    Click(u"movieButton"_s); // there is no film, and she would be told
    Step(.3);
    EXPECT_FALSE(Dialog());
    // The page is looked up anew in each step, because the switch may put another screen in place
    // of the first; a screen of another type gives null and the wait goes on. Name and Cap differ
    // in case, Ibe and ibe.
    EXPECT_TRUE(StepUntil(
        [&] {
            auto *info = dynamic_cast<BoyInfoScreenMain *>(manager.ShowingLastScreen());
            return info && info->property("him").toMap()[u"english"_s].toString().startsWith(other.Cap, Qt::CaseInsensitive) &&
                   !deals.IsBusy();
        },
        30));
    EXPECT_EQ(Him::Selected().Id, other.Id);
    EXPECT_TRUE(StepUntil([&] { return manager.ShowingLoadingScreenList.empty(); })) << "and then everything again";
    // The button of the one she is now with is locked and the other one has opened, the reverse of
    // before.
    EXPECT_FALSE(Find(button.arg(other.Id))->isEnabled());
    EXPECT_TRUE(Find(button.arg(before))->isEnabled());
}
