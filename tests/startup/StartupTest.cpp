// From the icon to her first screen, and the ways back to the title.
#include "common/Debug.h"
#include "common/GlobalVariables.h"
#include "engine/assets/Packaged.h"
#include "engine/canvas/GameCanvas.h"
#include "engine/services/StandIns.h"
#include "engine/storage/SaveStore.h"
#include "net/PlayerDataManager.h"
#include "shell/Destinations.h"
#include "shell/screens/ScreenManager.h"
#include "shell/transitions/Transitions.h"
#include "startup/InitScreen.h"
#include "startup/WholeGame.h"

#include <QDir>
#include <QUrl>

using namespace Drov;
using namespace Qt::StringLiterals;

TEST_F(WholeGame, LeadsANewPlayerHomeAndAsksNothingTwice)
{
    StartGame();
    TapTitle();
    ASSERT_EQ(Arrive(), Choice) << qPrintable(Sight());
    // Calls gives each path once, in the order of its first request, and starts after the last
    // call of Calls. Comparing the whole list therefore also proves that nothing else was asked
    // before the choice.
    EXPECT_EQ(Calls(), (QStringList{u"/connection/info"_s, u"/versions"_s, u"/user/create"_s, u"/login"_s, u"/master/list"_s}));
    ASSERT_EQ(messages.size(), 1) << qPrintable(messages.join(u'|'));
    EXPECT_TRUE(messages[0].startsWith(u"2MB"_s)) << qPrintable(messages[0]);
    ChooseHim();
    ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
    // Only the first three are compared, because a home screen may go on asking for things of its
    // own.
    EXPECT_EQ(Calls().mid(0, 3), (QStringList{u"/user/setup"_s, u"/user/devicetoken"_s, u"/user/info"_s}));
    ASSERT_EQ(messages.size(), 2) << qPrintable(messages.join(u'|'));
    EXPECT_TRUE(messages[1].startsWith(u"1MB"_s)) << qPrintable(messages[1]);
    EXPECT_TRUE(Answers(Home));

    // Quitting destroys the Phone but not its data folder, and the server goes on running. The
    // second start thus finds the account, the files and the choice of the first.
    QuitGame();
    messages.clear();
    for (const char *file : {"Assets/new.bytes", "Videos/BoyfriendIntroMovies/9_16/intropv_01_16-9.mvq"})
        Do(u"fault /content/%1 lose"_s.arg(QLatin1StringView(file))); // would end in a message
    StartGame();
    TapTitle();
    ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
    EXPECT_EQ(messages, QStringList());
    // Neither /user/create nor /master/list comes again. The list begins where the last Calls
    // ended, so a request made from home after that would stand in front and fail this too.
    EXPECT_EQ(Calls().mid(0, 4), (QStringList{u"/connection/info"_s, u"/versions"_s, u"/login"_s, u"/user/info"_s}));
}

// The server has her choice, the phone has not heard of it.
TEST_F(WholeGame, KnowsWhomSheChoseWhenTheAnswerIsLost)
{
    // The answer gets lost in two ways: the connection is dropped and the game falls back to the
    // title, or the answer is held for nine seconds and the game is quit before it comes.
    for (const char *fault : {"drop once", "delay=9 once"}) {
        SCOPED_TRACE(fault);
        // Without its folder the phone is new again, while the server keeps what it knows. The
        // second round therefore begins with the choice and not at home.
        QDir(folder.filePath(u"game"_s)).removeRecursively();
        StartGame();
        TapTitle();
        ASSERT_EQ(Arrive(), Choice) << qPrintable(Sight());
        Tap("nextButton");
        Wait(.5);
        Do(u"fault /user/setup "_s + QLatin1StringView(fault));
        // The server has counted the requests of the earlier round too, so only a number above
        // this one shows that the new choice has arrived. Quitting before that would test a choice
        // that was never sent.
        const int sent = Asked(u"/user/setup"_s);
        ChooseHim();
        ASSERT_TRUE(Until([&] { return Asked(u"/user/setup"_s) > sent; }));
        if (fault == QByteArray("drop once")) {
            ASSERT_EQ(Arrive(), Title) << qPrintable(Sight());
        } else { // killed in the middle
            QuitGame();
            StartGame();
        }
        TapTitle();
        ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
        // The tap on nextButton moved from the first to the second, and the ids count from 1, so 2
        // must come back from the server.
        EXPECT_EQ(PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId, 2);
        QuitGame();
    }
}

TEST_F(WholeGame, ShowsNoHomeToARejectedAccount)
{
    StartAsPlayer();
    Do(u"fault /user/info code=10015 once"_s);
    // A slow answer here stretches the time in which a home screen could wrongly appear before the
    // title returns.
    Do(u"fault /user/create delay=0.5 once"_s);
    TapTitle();
    bool home = false;
    // The look for a home screen is part of the condition, so it happens in each frame. One that
    // opened and closed again on the way would be gone by the end. TapTitle has already seen the
    // status change, so this wait cannot end on the old title.
    ASSERT_TRUE(Until([&] {
        home |= !ScreenManager::Instance()->SearchForScreenInList(ScreenTypes::Home).empty();
        return InitScreen::InitStatus == u"TitleScreenShown"_s;
    })) << qPrintable(Sight());
    EXPECT_FALSE(home);
    ASSERT_EQ(Arrive(), Title) << qPrintable(Sight());
    TapTitle();
    // Every question gets a no here. A refused download would lead back to the title, so reaching
    // the choice also shows that the new account is not asked to load the files again.
    EXPECT_EQ(Arrive(false), Choice) << qPrintable(Sight());
}

TEST_F(WholeGame, LeadsToTheStoreForANewVersion)
{
    auto *system = dynamic_cast<DesktopSystem *>(Device::Get().System.get());
    ASSERT_TRUE(system);
    StartAsPlayer();
    // The first round closes the message with the back key, the second lets Arrive press its
    // button. Only the button may open the store.
    for (const bool button : {false, true}) {
        system->Opened.clear();
        Do(u"fault /versions code=10200 once"_s);
        TapTitle();
        if (!button) {
            ASSERT_TRUE(Until([this] { return phone->Find(u"leftButton"_s) != nullptr; }));
            // The button exists before the message takes input, so the key has to wait until it
            // has opened.
            Wait(.6);
            GameCanvas::Instance()->BackKeyDown();
            Wait(.6);
        }
        ASSERT_EQ(Arrive(), Title) << qPrintable(Sight());
        // The bool counts as a number: no page after the back key, exactly one after the button.
        ASSERT_EQ(system->Opened.size(), button);
    }
    const QUrl &page = system->Opened.constFirst();
    EXPECT_TRUE(page.toString().startsWith(server.Url())) << qPrintable(page.toString());
    // The first three parts of the path are cut off, the empty one before the leading slash
    // included: /a/b/page becomes page, and page.html must be among the pages of the server.
    EXPECT_TRUE(QFile::exists(Packaged::Path(u"../server/web/"_s + page.path().section(u'/', 3) + u".html"_s))) << qPrintable(page.path());
}

TEST_F(WholeGame, CanBePlayedWithTheDebugTools)
{
    StartGame();
    EXPECT_EQ(GlobalVariables::ShowDebugTools, Debug::isDebugBuild);
    // Set by hand after the start, so that the way with the tools is walked in a release build as
    // well.
    GlobalVariables::ShowDebugTools = true;
    TapTitle();
    ASSERT_EQ(Arrive(), Choice) << qPrintable(Sight());
    EXPECT_TRUE(messages.constFirst().contains(PlayerDataManager::CurrentSessionInfo.userCode)) << qPrintable(messages.join(u'|'));
    ChooseHim();
    ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
    EXPECT_TRUE(Answers(Home));
}

TEST_F(WholeGame, TakesHerBackToTheTitleWithoutTheDownloads)
{
    auto *system = dynamic_cast<DesktopSystem *>(Device::Get().System.get());
    ASSERT_TRUE(system);
    StartGame();
    // In the first case she refuses the download and has seen one message, the question. In the
    // second she agrees with too little room, and a second message tells her how much is lacking.
    const struct {
        bool yes;
        double free;
        int told;
    } cases[] = {{false, -1, 1}, {true, 100, 2}};
    for (const auto &c : cases) {
        messages.clear();
        system->Free = c.free;
        TapTitle();
        EXPECT_EQ(Arrive(c.yes), Title) << qPrintable(Sight());
        EXPECT_EQ(messages.size(), c.told) << qPrintable(messages.join(u'|'));
        // The text is looked at only where two messages are expected; with told at 1 the left side
        // is already true.
        EXPECT_TRUE(c.told < 2 || messages.constLast().contains(u"あと約33MB"_s)) << qPrintable(messages.join(u'|'));
    }
    // The device outlives the single attempts, so the small number has to be taken back before the
    // download can succeed.
    system->Free = -1;
    TapTitle();
    EXPECT_EQ(Arrive(), Choice) << qPrintable(Sight());
}

TEST_F(WholeGame, FindsTheServerAgainThatWentAway)
{
    StartAsPlayer();
    // The port is noted while the server still runs, because the running game must find it again
    // at the same address.
    const quint16 port = quint16(QUrl(server.Url()).port());
    TapTitle();
    ASSERT_TRUE(Until([this] { return Asked(u"/login"_s) > 0; }));
    server.Stop();
    // Each round sees one failure and starts the next attempt: one message, then two. The last tap
    // of the loop fails as well, and the third arrival at the title closes that message.
    for (int i = 0; i < 2; ++i) {
        ASSERT_EQ(Arrive(), Title) << qPrintable(Sight());
        EXPECT_EQ(messages.size(), i + 1);
        TapTitle();
    }
    ASSERT_EQ(Arrive(), Title) << qPrintable(Sight());
    StartServer(port);
    TapTitle();
    EXPECT_EQ(Arrive(), Home) << qPrintable(Sight());
}

// Whatever the old chain still waits for, it must not go on beside the new one or open a screen over the title.
TEST_F(WholeGame, RunsOneChainAtATime)
{
    StartAsPlayer();
    for (const char *path : {"/versions", "/login", "/user/info", "/loginbonus", "/store/list"}) {
        SCOPED_TRACE(path);
        const QString late = QString::fromLatin1(path);
        // The delay holds the chain at this one request, so that it is torn away exactly there.
        // The five paths lie at different points of the way home.
        Do(u"fault %1 delay=0.2 once"_s.arg(late));
        const int before = Asked(late);
        TapTitle();
        // The chain has just been started by the tap, so this second start meets one that is
        // already running.
        InitScreen::Instance()->Init(); // an opened notification does this
        ASSERT_TRUE(Until([&] { return Asked(late) > before; })) << qPrintable(Sight());
        Transitions::Instance()->FinalizeAllBeforeReturnToTitle();
        InitScreen::Instance()->Init();
        ASSERT_EQ(Arrive(), Title) << qPrintable(Sight());
        // Gives a late answer 90 frames in which it could still wake the old chain.
        Wait(3);
        EXPECT_EQ(Arrive(), Title) << qPrintable(Sight());
        EXPECT_EQ(ScreenManager::Instance()->ShowingScreenList.size(), 1u);
        // One request in all: neither the doubled start nor the return to the title may have led
        // to another one.
        EXPECT_EQ(Asked(late), before + 1);
    }
    Calls();
    const int logins = Asked(u"/login"_s), infos = Asked(u"/user/info"_s);
    TapTitle();
    EXPECT_EQ(Arrive(), Home) << qPrintable(Sight());
    EXPECT_EQ(Asked(u"/login"_s), logins + 1);
    EXPECT_EQ(Asked(u"/user/info"_s), infos + 1);
}

// The next start must ask again who her boyfriend is, instead of sending her through the first choice.
TEST_F(WholeGame, KeepsHimWhenTheAccountThatWasTakenOverCannotBeReadAtOnce)
{
    const QString key = u"LoadUserInfoAfterLogin"_s;
    StartAsPlayer();
    // This is the state right after a takeover: the account is to be read at login, and nobody is
    // chosen. The store is open only while a game runs, so it comes after StartAsPlayer.
    SaveStore::Get().Save<bool>(key, true);
    PlayerDataManager::Instance()->SessionSetBoyFriendIdAndSave(-1);
    Do(u"fault /user/info code=30001 once"_s);
    TapTitle();
    ASSERT_EQ(Arrive(), Title) << qPrintable(Sight());
    EXPECT_TRUE(SaveStore::Get().Load(key, false));
    TapTitle();
    ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
    // The mark outlives the failed attempt and is removed, not merely set to false, once the
    // account has been read.
    EXPECT_FALSE(SaveStore::Get().Has(key));
    EXPECT_EQ(PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId, 1);
}

// Never says that it has finished.
class Absorbed : public ScreenBase {
public:
    // It enters itself in the list that the transitions go through. Whoever destroys it must take
    // it out of there first.
    explicit Absorbed(QQuickItem *parent) : ScreenBase(parent) { ScreenManager::Instance()->ShowingScreenList.push_back(this); }
    void OnScreenWillChangeToHome(DoneTask) override {}
    void OnConnectionTimedOut(DoneTask) override {}
};

TEST_F(WholeGame, FallsBackToTheTitleWhenTheWayLeadsNowhere)
{
    StartAsPlayer();
    TapTitle();
    ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
    auto *screens = ScreenManager::Instance();
    // The name of the chat template now leads to one that does not exist, so the chat cannot be
    // opened although everything before it succeeds.
    screens->AllTemplates().Alias(ScreenAddress::TemplateName(ScreenAddress::ChatScreenAddress), u"none"_s);
    bool shown = false;
    Transitions::Instance()->FinalizeAllBeforeGoToChat({}, [&] { shown = true; });
    ASSERT_TRUE(Until([] { return InitScreen::InitStatus == u"TitleScreenShown"_s; })) << qPrintable(Sight());
    EXPECT_FALSE(shown);
    EXPECT_EQ(Arrive(), Title);
    EXPECT_TRUE(Answers(Title));
}

TEST_F(WholeGame, LeavesScreensThatEndInTheMiddle)
{
    StartAsPlayer();
    TapTitle();
    ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
    auto *ways = Transitions::Instance();
    QQuickItem *stage = ScreenManager::Instance()->ShowingLastScreen()->parentItem();
    QStringList told;
    const auto tell = [&told](const char *what) { return [&told, what] { told << QString::fromLatin1(what); }; };

    Ref<Absorbed> screen = new Absorbed(stage);
    ways->FinalizeAllBeforeGoHome(tell("cleaned"), tell("home"));
    Wait(1);
    // The screen swallows its DoneTask, so after 30 frames neither the cleaning nor the arrival
    // may have been reported.
    EXPECT_EQ(told, QStringList());
    // Out of the list before it is destroyed, or the manager would be left with a pointer to
    // nothing.
    std::erase(ScreenManager::Instance()->ShowingScreenList, screen.Get());
    screen->Destroy();
    ASSERT_TRUE(Until([&] { return told.contains(u"home"_s); })) << qPrintable(Sight());

    // The title wins over the other two, and a second wish for it joins the first.
    told.clear();
    screen = new Absorbed(stage);
    ways->FinalizeAllBeforeGoHome(tell("cleaned for home"), tell("home"));
    Wait(.2);
    ways->FinalizeAllBeforeReturnToTitle(tell("cleaned"), 0, tell("title"));
    Wait(.2);
    ways->FinalizeAllBeforeReturnToTitle(tell("cleaned too"), 0, tell("title too"));
    ways->FinalizeAllBeforeGoHome({}, tell("home"));
    std::erase(ScreenManager::Instance()->ShowingScreenList, screen.Get());
    screen->Destroy();
    ASSERT_EQ(Arrive(), Title) << qPrintable(Sight());
    Wait(3);
    EXPECT_EQ(Arrive(), Title);
    // Both cleanings come before both arrivals, each pair in the order of the calls. The way home
    // that was overtaken and the one asked for last report nothing, not even after the wait.
    EXPECT_EQ(told, (QStringList{u"cleaned"_s, u"cleaned too"_s, u"title"_s, u"title too"_s}));
}
