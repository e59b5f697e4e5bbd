// The title's small menu, and the menu that comes before the title for developers.
#include "common/DebugMenu.h"
#include "common/GlobalVariables.h"
#include "engine/storage/SaveStore.h"
#include "net/PlayerDataManager.h"
#include "shell/Destinations.h"
#include "shell/notifications/NotificationManager.h"
#include "shell/screens/Deal.h"
#include "shell/screens/ScreenManager.h"
#include "startup/InitScreen.h"
#include "startup/WholeGame.h"
#ifndef NDEBUG
#include "startup/debug/InitScreenDebugMenu.h"
#endif

#include <QDir>

using namespace Drov;
using namespace Qt::StringLiterals;

// The steps that the account tests share. They go through the same buttons as the player, and the
// waits of .6 give a panel time to open or close before the next tap.
class AccountTest : public WholeGame {
public:
    static QString Code() { return PlayerDataManager::CurrentSessionInfo.userCode; }

    // Gives the player a takeover id and 777 love on the server, then sets the password through
    // the game. The 777 is what later shows that the right account has come back.
    void SetPassword()
    {
        Do(u"set takeover_id=HIKKOSHI1 love=777"_s);
        // Empty means no answer yet, false means refused. The wait ends with either, and just true
        // passes.
        std::optional<bool> set;
        PlayerDataManager::Instance()->SendPasswordForDeviceChangesToServer(u"himitsu9"_s, [&](bool ok, auto *) { set = ok; });
        ASSERT_TRUE(Until([&] { return set.has_value(); }) && *set);
    }
    // From another phone's player, who has met the other one. This phone begins empty.
    void Prepare()
    {
        StartAsPlayer();
        TapTitle();
        ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
        SetPassword();
        QuitGame();
        // Removed between quitting and starting, so that the running game neither holds these
        // files nor writes them again.
        QDir(folder.filePath(u"game"_s)).removeRecursively();
        StartGame();
    }
    void TypeIn(const QString &id, const QString &password)
    {
        // Several tries may follow one another with the menu still open, so it is opened only when
        // its button is not to be found.
        if (!phone->Find(u"switchIDButton"_s)) {
            Tap("menuButton");
            Wait(.6);
        }
        Tap("switchIDButton");
        Wait(.6);
        Tap("rightButton");
        ASSERT_TRUE(Until([this] { return phone->Find(u"idInputField"_s) != nullptr; })) << qPrintable(Sight());
        Wait(.6);
        phone->Find(u"idInputField"_s)->setProperty("text", id);
        phone->Find(u"passwordInputField"_s)->setProperty("text", password);
        Tap("okButton");
    }
    void CloseMessage()
    {
        ASSERT_TRUE(Until([this] { return phone->Find(u"leftButton"_s) != nullptr; })) << qPrintable(Sight());
        Wait(.6);
        Tap("leftButton");
        Wait(.6);
    }
};

TEST_F(AccountTest, MovesInWholeOrNotAtAll)
{
    Prepare();
    // An id of one letter, then passwords of 7 and of 17 characters. All three are turned down on
    // the phone itself, which is why the server counts no takeover below.
    for (const auto &[id, password] :
         {std::pair(u"H"_s, u"himitsu9"_s), std::pair(u"HIKKOSHI1"_s, u"himitsu"_s), std::pair(u"HIKKOSHI1"_s, u"himitsu9himitsu9h"_s)}) {
        TypeIn(id, password);
        CloseMessage();
    }
    EXPECT_EQ(Asked(u"/user/takeover"_s), 0);
    // However the takeover fails, she ends on the title and the phone has no user code, so no
    // account is left half moved.
    for (const char *fault : {"code=99999 message=no", "lose", "code=10000"}) {
        Do(u"fault /user/takeover %1 once"_s.arg(QLatin1StringView(fault)));
        TypeIn(u"HIKKOSHI1"_s, u"himitsu9"_s);
        ASSERT_TRUE(Until([this] { return phone->Find(u"leftButton"_s) != nullptr; })) << fault;
        ASSERT_EQ(Arrive(), Title) << fault << qPrintable(Sight());
        EXPECT_TRUE(Code().isEmpty()) << fault;
        // The next try must not begin while this exchange is still going on.
        ASSERT_TRUE(Until([] { return !Deal::Instance()->IsBusy(); })) << fault;
    }

    // The server has moved her, and the answer is lost: the same two words bring her in all the same.
    Do(u"fault /user/takeover drop once"_s);
    TypeIn(u"HIKKOSHI1"_s, u"himitsu9"_s);
    ASSERT_TRUE(Until([this] { return phone->Find(u"leftButton"_s) != nullptr; }));
    ASSERT_EQ(Arrive(), Title) << qPrintable(Sight());

    // The answer takes .5 and the tap comes after .3, so it falls into the time when the takeover
    // is still open.
    Do(u"fault /user/takeover delay=0.5 once"_s);
    // Counted before the takeover, so that the comparison shows whether the tap on the title has
    // started a login.
    const int logins = Asked(u"/login"_s);
    TypeIn(u"HIKKOSHI1"_s, u"himitsu9"_s);
    Wait(.3);
    phone->Click(u"splashBackgroundButton"_s); // the title waits for it
    Wait(.3);
    EXPECT_EQ(InitScreen::InitStatus, u"TitleScreenShown"_s);
    EXPECT_EQ(Asked(u"/login"_s), logins);
    CloseMessage();
    EXPECT_FALSE(Code().isEmpty());
    TapTitle();
    ASSERT_EQ(Arrive(), Home) << qPrintable(Sight()); // no first choice
    // The love that was given on the other phone, so this is her account and not a new one.
    EXPECT_EQ(PlayerDataManager::CurrentInGameMoney.PaidLove, 777);
    EXPECT_EQ(PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId, 1);
}

TEST_F(AccountTest, HerPicturesWaitUntilSheIsBack)
{
    StartAsPlayer();
    TapTitle();
    ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
    SetPassword();
    // An empty file will do: just its being there is checked.
    QFile picture(GlobalVariables::savedImagesEachBoyfriendPath() + u"shot.png"_s);
    ASSERT_TRUE(picture.open(QIODevice::WriteOnly));
    picture.close();
    // Kept in a variable, so that the check further down asks for the same key, whoever the phone
    // knows by then.
    const QString wallpaper = GlobalVariables::HomeImageNameBoyIdVarnKey();
    SaveStore::Get().Save(wallpaper, u"shot.png"_s);

    // Her own account comes to the phone on which it is.
    BackToTitle();
    TypeIn(u"HIKKOSHI1"_s, u"himitsu9"_s);
    CloseMessage();
    TapTitle();
    ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
    EXPECT_TRUE(picture.exists());

    // The answer gets lost: the phone knows nobody any more, and she is told where her account is.
    BackToTitle();
    Do(u"fault /user/takeover drop once"_s);
    TypeIn(u"HIKKOSHI1"_s, u"himitsu9"_s);
    ASSERT_TRUE(Until([this] { return phone->Find(u"leftButton"_s) != nullptr; }));
    ASSERT_EQ(Arrive(), Title) << qPrintable(Sight());
    // A tap here must not make a new player in silence. She comes back to the title with a message
    // that names the data takeover.
    TapTitle();
    ASSERT_EQ(Arrive(), Title) << qPrintable(Sight());
    EXPECT_TRUE(messages.last().contains(u"データ引き継ぎ"_s)) << qPrintable(messages.last());
    TypeIn(u"HIKKOSHI1"_s, u"himitsu9"_s);
    CloseMessage();
    TapTitle();
    ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
    EXPECT_TRUE(picture.exists());
    // Her choice of wallpaper has outlived the lost answer as well, not only the file.
    EXPECT_EQ(SaveStore::Get().Load<QString>(wallpaper), u"shot.png"_s);

    // Another account moves in.
    BackToTitle();
    // Forgets the player and empties the user code, so the next tap on the title brings somebody
    // new.
    PlayerDataManager::Instance()->ForgetPlayer(false);
    PlayerDataManager::Instance()->SessionSetUserCode({}, -1, true);
    TapTitle();
    // The new player is there already, but the old pictures are still kept at this point. They go
    // once the choice has been made and home is reached.
    ASSERT_EQ(Arrive(false), Choice) << qPrintable(Sight());
    EXPECT_TRUE(picture.exists());
    ChooseHim();
    ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
    EXPECT_FALSE(picture.exists());
}

TEST_F(AccountTest, NothingOfADeletedAccountIsLeft)
{
    StartAsPlayer();
    // In the second round the server's answer to the deletion gets lost, and the result has to be
    // the same.
    for (const bool isHeard : {true, false}) {
        SCOPED_TRACE(isHeard);
        const QString code = Code();
        isHeard ? TapTitle() : ChooseHim(); // as whoever she was after the first time
        ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
        // Makes sure that there is something to lose, or the check for an empty id after the
        // deletion would prove nothing.
        EXPECT_FALSE(PlayerDataManager::CurrentSessionInfo.titleScreenId.isEmpty());
        if (!isHeard) Do(u"fault /user/delete drop once"_s);
        // Each button appears on the page that the one before it opens, so it is awaited before it
        // is tapped.
        for (const char *button : {"tab_etc", "appConfigButton", "accountDelete"}) {
            ASSERT_TRUE(Until([&] { return phone->Find(QString::fromLatin1(button)) != nullptr; })) << button << qPrintable(Sight());
            Wait(.6);
            Tap(button);
        }
        ASSERT_EQ(Arrive(), Title) << qPrintable(Sight());
        EXPECT_TRUE(PlayerDataManager::CurrentSessionInfo.titleScreenId.isEmpty());
        TapTitle();
        ASSERT_EQ(Arrive(), Choice) << qPrintable(Sight()); // without a word of how she could get it back
        // A different code: the tap has made a new player and not brought back the deleted one.
        EXPECT_NE(Code(), code);
    }
}

TEST_F(AccountTest, FetchesTheContentAnewOnlyWhenSheAgrees)
{
    StartAsPlayer();
    Tap("menuButton");
    Wait(.6);
    // Opens the question about clearing and answers it with the given button. The menu has to be
    // open already.
    const auto ask = [this](const char *button) {
        Tap("cacheClearButton");
        Wait(.6);
        Tap(button);
        Wait(.6);
    };
    // She declines: the game goes on to her home without a message and without asking for the
    // master list.
    ask("cancelButton");
    TapTitle();
    ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
    EXPECT_TRUE(messages.isEmpty());
    EXPECT_EQ(Asked(u"/master/list"_s), 0);
    BackToTitle();
    Tap("menuButton");
    Wait(.6);
    ask("okButton");
    // She has agreed, and the message that follows has to be closed before the title can be
    // tapped.
    CloseMessage();
    TapTitle();
    ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
    EXPECT_EQ(messages.size(), 2) << qPrintable(messages.join(u'|')); // the films and the content
    EXPECT_EQ(Asked(u"/master/list"_s), 1);
}

#ifndef NDEBUG
TEST_F(AccountTest, TheDebugMenuLeadsWhereItIsTold)
{
    StartAsPlayer();
    const QString code = Code();
    // One whole start by way of the menu: quits, starts from the icon, sets the choices, and goes
    // on until the title has been tapped. The choices are set while the menu is up, before
    // startGameButton lets the start go on.
    const auto choose = [this](const QVariantMap &choices) {
        QuitGame();
        TouchIcon();
        GlobalVariables::ShowDebugTools = true;
        ASSERT_TRUE(Until([this] { return phone->Find(u"startGameButton"_s) != nullptr; })) << qPrintable(Sight());
        Wait(.6);
        for (auto i = choices.begin(); i != choices.end(); ++i) InitScreenDebugMenu::Instance()->Set(i.key(), i.value());
        Tap("startGameButton");
        // A user code brings up a question first, and the right button agrees to it.
        if (choices.contains(u"userCodeInputField"_s)) {
            Wait(.6);
            Tap("rightButton");
        }
        // The condition runs again and again, so the logos are clicked away for as long as they
        // keep coming. The title counts once its status is set and no logo lies over it.
        ASSERT_TRUE(Until([this] {
            if (auto *logo = phone->Find(u"skipCheckButton"_s)) phone->Click(logo);
            return InitScreen::InitStatus == u"TitleScreenShown"_s && !phone->Find(u"skipCheckButton"_s);
        })) << qPrintable(Sight());
        Wait(.5);
        TapTitle();
    };
    QuitGame();
    TouchIcon();
    GlobalVariables::ShowDebugTools = true;
    // Set before the menu comes up, because its field takes over the text when it opens.
    NotificationManager::QueryStringData = u"a=b"_s;
    ASSERT_TRUE(Until([this] { return phone->Find(u"startGameButton"_s) != nullptr; })) << qPrintable(Sight());
    Wait(.6);
    EXPECT_EQ(phone->Find(u"overwriteQueryStringInputField"_s)->property("text"), u"a=b"_s);
    InitScreenDebugMenu::Instance()->Act(u"testAdButton"_s);
    ASSERT_TRUE(Until([this] { return phone->Find(u"infoButton"_s) != nullptr; }));
    Tap("infoButton");
    // The first step back leaves the page with infoButton in place, the second one closes it, and
    // the menu is there again.
    for (const bool open : {true, false}) { // a page back, then to the menu
        Wait(.6);
        InitScreenDebugMenu::Instance()->OnAndroidBackButtonPressed();
        Wait(.2);
        EXPECT_EQ(phone->Find(u"infoButton"_s) != nullptr, open);
    }
    EXPECT_TRUE(phone->Find(u"startGameButton"_s));
    // Static, so it would otherwise go along into the starts below.
    NotificationManager::QueryStringData.clear();

    const auto standsAt = [] { return ScreenType::Of(ScreenManager::Instance()->ShowingLastScreen()); };
    choose({{u"screenShotCutDropdown"_s, u"EtcScreenAddress"_s}, {u"takeoverPasswordToggle"_s, true}, {u"muteScreenBGM"_s, true}});
    // The message about the password comes at its own time and lies in the way, so the wait itself
    // closes it.
    ASSERT_TRUE(Until([&] {
        if (phone->Find(u"leftButton"_s)) Tap("leftButton"); // what she is told of the password
        return standsAt() == ScreenTypes::Etc;
    })) << qPrintable(Sight());
    EXPECT_EQ(PlayerDataManager::PasswordForDeviceChanges(), InitScreenDebugMenu::TakeoverPassword);
    EXPECT_TRUE(DebugMenu::Chosen<QString>("screenShotCutDropdown").isEmpty()); // held for this start only
    EXPECT_FALSE(DebugMenu::Chosen<bool>("takeoverPasswordToggle"));
    // Unlike the two choices above, this one is kept beyond the start.
    EXPECT_TRUE(DebugMenu::Chosen<bool>("muteScreenBGM"));

    choose({{u"userCodeInputField"_s, u"ffff"_s}}); // nobody's: the server makes a new one
    ASSERT_EQ(Arrive(false), Choice) << qPrintable(Sight());
    // The code she had at the beginning leads straight home without a choice, so the server has
    // found her again.
    choose({{u"userCodeInputField"_s, code}});
    ASSERT_EQ(Arrive(), Home) << qPrintable(Sight());
    EXPECT_EQ(Code(), code);
}
#endif
