// She invites a friend: thanks come once a day, and only for what was shared.
#include "engine/services/StandIns.h"
#include "home/EtcScreenMain.h"
#include "photos/recommend/RecommendAFriend.h"
#include "shell/footer/FooterScreen.h"
#include "tests/shell/GameTest.h"

class RecommendTest : public GameTest {
public:
    SharingStandIn &sharing = dynamic_cast<SharingStandIn &>(*Device::Get().Sharing);

    void SetUp() override
    {
        GameTest::SetUp();
        Meet();
        LoadIndexes();
    }
    void TearDown() override
    {
        sharing.Next.reset();
        sharing.Missing.clear();
        GameTest::TearDown();
    }
    // Returns the text of the dialog and closes it, or an empty string when there is none. Line
    // breaks are taken out so that a word that was wrapped can still be found.
    QString Told()
    {
        Step(1);
        if (!Dialog()) return {};
        const QString text = Texts(Dialog()).join(QString()).remove(u'\n');
        Tap("leftButton");
        Step(.5);
        return text;
    }
};

TEST_F(RecommendTest, AMissionLeadsHereAndIsDoneByAShareThatWasNotCancelled)
{
    auto option = NewOption<EtcDisplayOption>();
    option->ShouldShowRecommendAFriend = true;
    ASSERT_TRUE(Open<EtcScreenMain>(ScreenAddress::EtcScreenAddress, option));
    // The option takes her through the Etc screen straight to the invitation, which is why the
    // back button later leads to the Etc screen.
    ASSERT_TRUE(dynamic_cast<RecommendAFriend *>(manager.ShowingLastScreen()));
    EXPECT_FALSE(FooterScreen::Instance()->isVisible());

    sharing.Next = Outcome::Cancelled;
    Tap("MailButton");
    EXPECT_EQ(Told(), QString());
    sharing.Next = Outcome::Done;
    sharing.Missing = {SharingService::Target::Mail};
    Tap("MailButton");
    EXPECT_TRUE(Told().contains(u"インストール"_s));
    // Neither the cancelled share nor the one without a mail program may reach the server,
    // although the second was set to succeed.
    EXPECT_EQ(Asked("/friend/share"), 0);

    Tap("ShareButton");
    EXPECT_TRUE(sharing.Text.contains(u"#ヴェルミナ"_s)); // the words for short messages
    EXPECT_TRUE(Told().contains(u"お礼が届きました"_s));
    Tap("FacebookButton");
    EXPECT_EQ(Told(), QString()); // once a day
    // The second share is still sent, so the requests rise to 2. Only the thanks are left out.
    EXPECT_EQ(Asked("/friend/share"), 2);

    Tap("backButton");
    Step(.3);
    EXPECT_TRUE(dynamic_cast<EtcScreenMain *>(manager.ShowingLastScreen()));
    EXPECT_TRUE(FooterScreen::Instance()->isVisible());
}
