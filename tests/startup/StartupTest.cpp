// From the icon to her first screen.
#include "startup/WholeGame.h"

using namespace Qt::StringLiterals;

TEST_F(WholeGame, LeadsANewPlayerHomeAndAsksNothingTwice)
{
    StartGame();
    TapTitle();
    ASSERT_EQ(Arrive(), Choice) << qPrintable(Sight());
    EXPECT_EQ(Calls(), (QStringList{u"/connection/info"_s, u"/versions"_s, u"/user/create"_s, u"/login"_s, u"/master/list"_s}));
    EXPECT_EQ(messages.size(), 1) << qPrintable(messages.join(u'|'));
    ChooseHim();
    ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
    const QStringList calls = Calls();
    EXPECT_EQ(calls.mid(0, 2), (QStringList{u"/user/setup"_s, u"/user/info"_s})) << qPrintable(calls.join(u' '));
    EXPECT_EQ(messages.size(), 2) << qPrintable(messages.join(u'|'));
    EXPECT_TRUE(Answers(Home));
}
