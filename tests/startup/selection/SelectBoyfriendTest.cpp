/*
 * Plays the first choice of a new player against a local server, with only the managers this
 * screen needs instead of the whole game. The fixture shows the screen and offers steps that tests
 * put together: the question, the names and their check by the server, the birthday, and the final
 * request that registers the choice. Frames are passed by Step and StepUntil, so each tap is
 * followed by time for dialogs to open or close. The tests look at texts on the screen, at the
 * requests the server received and at the chosen id, which changes only after a successful answer.
 * The last test calls the character check directly.
 */
#include "common/Etc.h"
#include "common/Localization.h"
#include "net/Game.h"
#include "records/endpoints/Account.h"
#include "shell/assets/HttpAssetDownloadManager.h"
#include "shell/dialogs/SharedDialogs.h"
#include "shell/music/ScreenBGMPlayer.h"
#include "shell/screens/Deal.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundManager.h"
#include "shell/transitions/Transitions.h"
#include "startup/selection/SelectBoyfriendInputNameDialog.h"
#include "startup/selection/SelectBoyfriendScreenMain.h"

#include <QTest>

using Texts = SelectBoyfriendScreenMain::TextHolder;

// A new player before the choice, without any movie on the device.
class SelectBoyfriendTest : public Game {
public:
    // The members are made in this order and destroyed in the opposite one: the manager is built
    // on the canvas and must go before it.
    GameCanvas *canvas = GameCanvas::Open(window, templates);
    ScreenManager manager{*canvas, templates};
    HttpAssetDownloadManager movies;
    SoundManager sounds;
    ScreenBGMPlayer music;
    Transitions transitions;
    Deal deals;
    Ref<SelectBoyfriendScreenMain> screen;

    void SetUp() override
    {
        window.resize(225, 400); // drawing his large pictures takes most of the time
        DrawEvery = 6;
        Game::SetUp();
        Localization::LocalizationManager::LoadInitAsset();
        PlugInDialogs();
        // Connects the requests with the loading screens of the manager. Without these two the
        // tests could not tell from ShowingLoadingScreenList whether a request is still under way.
        api->CallBeforeConnect = [this] { manager.BeforeConnect(); };
        api->CallAfterConnect = [this] { manager.AfterConnect(); };
        ASSERT_TRUE(Play());
        Show();
    }
    void Show()
    {
        // The screen is handed over in a callback, perhaps some frames later, so the wait below
        // asks for the pointer first and then for its movie.
        manager.ShowLocalScreen(ScreenAddress::SelectABoyFriendScreenAddress, NewOption(),
                                [this](ScreenBase *shown) { screen = dynamic_cast<SelectBoyfriendScreenMain *>(shown); });
        ASSERT_TRUE(StepUntil([this] { return screen && !screen->MoviePlaying(); })) << "a missing movie must not hold her up";
        Step(.5);
    }
    // Gives a test a fresh screen with no dialogs left open. The step in between lets the old one
    // go before the new one is awaited.
    void Renew()
    {
        manager.UnloadScreensByType(ScreenType::Of<SelectBoyfriendScreenMain>());
        Step(.1);
        Show();
    }
    // The text may depend on an answer of the server, so it gets up to five seconds to appear.
    bool Sees(const QString &text)
    {
        return StepUntil([&] { return FindText(text) != nullptr; }, 5);
    }
    void Tap(const char *button)
    {
        Click(QString::fromLatin1(button));
        Step(.8);
    }
    void Yes() { Tap("rightButton"); }
    void No() { Tap("leftButton"); }
    QString Typed(const char *field)
    {
        const QQuickItem *found = Find(QString::fromLatin1(field));
        // Without the field a text comes back that no test expects, so the comparison fails with a
        // readable reason instead of following a null pointer.
        return found ? found->property("text").toString() : u"no field"_s;
    }
    void Type(const char *field, const QString &text)
    {
        QQuickItem *found = Find(QString::fromLatin1(field));
        ASSERT_TRUE(found);
        // The text is set as a whole and not key by key, so even blanks can be put in to see what
        // the dialog makes of them.
        found->setProperty("text", text);
    }
    void OpenNames()
    {
        Tap("selectButton");
        ASSERT_TRUE(FindText(u"新しい毎日"_s));
        Yes();
        ASSERT_TRUE(Find(u"firstNameInputField"_s));
    }
    // Returns once ok has been pressed. The check by the server may still be running, so callers
    // wait for the text they expect.
    void ConfirmNames(const QString &last, const QString &first)
    {
        OpenNames();
        Type("lastNameInputField", last);
        Type("firstNameInputField", first);
        Tap("okButton");
    }
    // It is -1 before the choice. The ids count from 1 and the places on the screen from 0, so
    // place 1 gives id 2.
    int Chosen() const { return PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId; }
};

TEST_F(SelectBoyfriendTest, JudgesNames)
{
    const QString &tooLong = Texts::SelectABoyfriendNameTooLongText, &forbidden = Texts::SelectABoyfriendNameContainsNGWordsText;
    // A null refusal means that the names are accepted. Empty or blank parts are replaced by the
    // default, and with nothing of her own the server is not asked. Six characters pass and seven
    // are refused on the device, again without a request; forbidden words cost one request, since
    // only the server knows them.
    const struct {
        QString last, first, refusal;
        int checks;
        QString name;
    } cases[] = {
        {{}, {}, {}, 0, u"花野 ひよりさん"_s},
        {u"　 "_s, u" "_s, {}, 0, u"花野 ひよりさん"_s},
        {{}, u"あおい"_s, {}, 1, u"花野 あおいさん"_s},
        {u"一二三四五六"_s, u"あおい"_s, {}, 1, u"一二三四五六 あおいさん"_s},
        {u"一二三四五六七"_s, u"あおい"_s, tooLong, 0, {}},
        {{}, u"うるとらひなこ"_s, tooLong, 0, {}},
        {u"山田"_s, u"運営"_s, forbidden, 1, {}},
    };
    for (const auto &c : cases) {
        SCOPED_TRACE((c.last + u'/' + c.first).toStdString());
        // The server counts over all cases, so each one compares with the number before it.
        const int asked = Asked("/ngword/check");
        ConfirmNames(c.last, c.first);
        EXPECT_TRUE(Sees(c.refusal.isNull() ? c.name : c.refusal));
        EXPECT_EQ(Asked("/ngword/check") - asked, c.checks);
        Step(.5);
        // An accepted name stands in a question. No leads back to the fields, so the check for
        // okButton holds in both kinds of cases.
        if (c.refusal.isNull()) No();
        EXPECT_TRUE(c.refusal.isNull() || Typed("lastNameInputField") == c.last) << "what she has typed is still there";
        EXPECT_TRUE(c.refusal.isNull() || Typed("firstNameInputField") == c.first);
        EXPECT_TRUE(Find(u"okButton"_s)) << "she can type another one";
        Renew();
    }
}

TEST_F(SelectBoyfriendTest, RegistersHimAndHerBirthdayAndLeadsBackOnEveryNo)
{
    // Moves on to the second, whose id 2 is expected at the end.
    Tap("nextButton");
    EXPECT_EQ(screen->ShowingBf(), 1);
    Tap("selectButton");
    No();
    EXPECT_FALSE(Find(u"firstNameInputField"_s));
    ConfirmNames(u"山田"_s, u"花"_s);
    ASSERT_TRUE(Sees(u"山田 花さん"_s));
    Step(.5);
    No();
    EXPECT_EQ(Typed("lastNameInputField"), u"山田"_s) << "what she has typed is still there";
    Tap("okButton");
    ASSERT_TRUE(Sees(u"山田 花さん"_s));
    Step(.5);
    Yes();

    // The dialog for the birthday uses the same field as the last name but has none for the first
    // name. That is how the two are told apart here.
    EXPECT_EQ(Typed("lastNameInputField"), u"1月1日"_s);
    EXPECT_FALSE(Find(u"firstNameInputField"_s));
    const auto dialog = [this] {
        QQuickItem *item = Find(u"lastNameInputField"_s);
        while (item && !qobject_cast<SelectBoyfriendInputNameDialog *>(item)) item = item->parentItem();
        return item;
    };
    std::optional<QHash<QString, QString>> answer; // none: she cancels the picker
    // Stands in for the picker and answers at once, within the tap. The dialog must be hidden
    // while the picker is open and visible again afterwards, also when it was cancelled.
    Etc::OpenPickerDialog = [&](const Etc::PickerRequest &request) {
        EXPECT_EQ(dialog()->opacity(), 0);
        request.Done(answer);
    };
    Tap("buttonForAvoidingPlugInBug");
    EXPECT_EQ(Typed("lastNameInputField"), u"1月1日"_s);
    EXPECT_EQ(dialog()->opacity(), 1);
    answer = QHash<QString, QString>{{u"Month"_s, u"12月"_s}, {u"Day"_s, u"31日"_s}};
    Tap("buttonForAvoidingPlugInBug");
    // The function holds references to variables of this test, so it must not outlive it. Without
    // it the dialog shows its own wheels, which another test needs.
    Etc::OpenPickerDialog = {};
    Tap("okButton");
    ASSERT_TRUE(Sees(u"12月31日"_s));
    No();
    EXPECT_EQ(Typed("lastNameInputField"), u"12月31日"_s);
    Tap("okButton");
    Yes();
    ASSERT_TRUE(StepUntil([this] { return Chosen() == 2; }));
    EXPECT_FALSE(PlayerDataManager::CurrentSessionInfo.chatRoomId.isEmpty());
    const QString request = server.Requests(u"/user/setup"_s).constLast().request;
    // The date that was shown as 12月31日 travels as 12-31, and the names go in the same request.
    for (const QString &field : {u"12-31"_s, u"ibe"_s, u"山田"_s, u"花"_s}) EXPECT_TRUE(request.contains(field)) << request.toStdString();
}

TEST_F(SelectBoyfriendTest, TurnsTheWheelsByTheLinesAboveAndBelow)
{
    ConfirmNames({}, {});
    Yes();
    Tap("buttonForAvoidingPlugInBug");
    const auto touch = [this](const char *line) {
        // Looks for the line by its text, so it must be visible at that moment; each touch has to
        // bring the next one into view.
        Click(FindText(QString::fromUtf8(line)));
        Step(.3);
    };
    // The wheels start at 1月1日. Touching the line above turns past the beginning to 12月 and then
    // to 11月, the line below leads back to 12月. The days go from 1日 over the end to 31日, and then
    // forward to 2日.
    for (const char *line : {"12月", "11月", "12月", "31日", "1日", "2日"}) touch(line);
    Tap("okButton");
    EXPECT_EQ(Typed("lastNameInputField"), u"12月2日"_s);
}

TEST_F(SelectBoyfriendTest, CanTryAgainWhateverFails)
{
    for (const char *path : {"/ngword/check", "/user/setup"}) {
        for (const char *fault : {"code=30001 message=x", "code=20440", "code=20500", "broken", "empty", "status=500", "drop"}) {
            SCOPED_TRACE(std::string(path) + " " + fault);
            // What is only a question is asked again when no answer comes.
            const bool isRepeated = path == QByteArray("/ngword/check") && fault == QByteArray("drop");
            // A dropped name check is repeated by itself, so the fault has to strike twice before
            // she notices anything. The final request is not repeated, and one fault is enough.
            Fault(u"%1 %2 %3"_s.arg(QLatin1StringView(path), QLatin1StringView(fault), isRepeated ? u"times=2"_s : u"once"_s));
            const int asked = Asked(path), titles = popups.Titles();
            ConfirmNames(u"山田"_s, u"花"_s);
            // The final request is only sent after the names have passed and the birthday is
            // confirmed, so the rest of the way is walked first.
            if (path == QByteArray("/user/setup")) {
                ASSERT_TRUE(Sees(u"山田 花さん"_s));
                Step(.5);
                Yes();
                Tap("okButton");
                Yes();
            }
            ASSERT_TRUE(StepUntil([&] { return Asked(path) > asked; }));
            // The result is not looked at here, because the checks below say more precisely what
            // is left over.
            StepUntil([this] { return manager.ShowingLoadingScreenList.empty() && !errors->IsShowingDialog(); });
            Step(.5);
            EXPECT_EQ(Chosen(), -1);
            EXPECT_TRUE(manager.ShowingLoadingScreenList.empty());
            // Some failures lead back to the title. There is none in this fixture, so the return
            // is ended by hand and the screen shown anew.
            if (popups.Titles() > titles) {
                EXPECT_FALSE(Find(u"selectButton"_s)) << "the way to the title has begun";
                transitions.OnReturnToTitle();
                Renew();
            } else if (QByteArray(fault) == "code=20500") {
                // This code means forbidden words. She stays at the names with her text kept, and
                // the same holds when it comes from the final request.
                EXPECT_TRUE(FindText(Texts::SelectABoyfriendNameContainsNGWordsText));
                EXPECT_EQ(Typed("lastNameInputField"), u"山田"_s);
                Renew();
            }
            // Whichever way the failure took, the choice must be there again, also without a new
            // screen where the dialogs have closed by themselves.
            EXPECT_TRUE(Find(u"selectButton"_s));
        }
    }
    OpenNames();
}

TEST_F(SelectBoyfriendTest, ChoosesOneAtATimeAndHimWhoWasSent)
{
    Tap("nextButton");
    // The places are noted while the buttons are free. Later the mouse is clicked there directly,
    // as a finger would, whatever lies above them by then.
    std::vector<QPoint> buttons;
    for (const QString &name : {u"prevButton"_s, u"selectButton"_s, u"playMovieButton"_s}) {
        const QQuickItem *button = Find(name);
        ASSERT_TRUE(button);
        buttons.push_back(button->mapToScene({button->width() / 2, button->height() / 2}).toPoint());
    }
    ConfirmNames(u"山田"_s, u"花"_s);
    ASSERT_TRUE(Sees(u"山田 花さん"_s));
    Step(.5);
    Yes();
    Tap("okButton");
    Fault(u"/user/setup delay=2"_s); // of a clock that is slower than the frames
    // The delay runs by the clock of the server, the limit by frames, which pass much faster. With
    // the usual limit the request would time out before its answer.
    api->Timeout = 1000;
    Yes();
    // From here on the choice is with the server, and nothing she does may change it or send
    // another.
    ASSERT_TRUE(StepUntil([this] { return Asked("/user/setup") == 1; }));
    for (const QPoint &at : buttons) {
        QTest::mouseClick(&window, Qt::LeftButton, {}, at);
        Step(.1);
    }
    // The back key is another way out, and it has to be as dead as the buttons while the answer is
    // awaited.
    canvas->BackKeyDown();
    Step(.1);
    EXPECT_EQ(screen->ShowingBf(), 1);
    EXPECT_FALSE(screen->MoviePlaying());
    EXPECT_FALSE(transitions.IsReturningToTitle());
    EXPECT_EQ(Chosen(), -1) << "all of this must happen before the answer";
    // Waits up to 900 seconds in frames, which stays below the limit of 1000, so a timeout cannot
    // end the request first.
    ASSERT_TRUE(StepUntil([this] { return Chosen() != -1; }, 900));
    EXPECT_EQ(Chosen(), 2);
    EXPECT_EQ(Asked("/user/setup"), 1);
}

TEST_F(SelectBoyfriendTest, BackKeyLeavesTheNamesOpenAndOtherwiseTheScreen)
{
    OpenNames();
    const auto back = [this] {
        canvas->BackKeyDown();
        Step(.5);
    };
    back();
    EXPECT_TRUE(Find(u"firstNameInputField"_s));
    EXPECT_FALSE(transitions.IsReturningToTitle());
    // After the ignored key the dialogs still work as before, up to the question about the
    // birthday.
    Tap("okButton");
    Yes();
    Tap("okButton");
    No();
    Renew();
    back();
    // The way out may already be finished, with the screen gone, or still be under way; both count
    // as leaving.
    EXPECT_TRUE(!screen || transitions.IsReturningToTitle());
}

TEST_F(SelectBoyfriendTest, IntroducesHimselfInFourVoices)
{
    bool loaded = false;
    // The voices lie in this sheet. It must be loaded before the first tap, or nothing would play
    // and nothing be heard below.
    sounds.PreloadCueSheetsGlobalAudio(
        {{u"sys_01_title.csq.bytes"_s, Enums::SoundType::Voice, true, AudioHolder::ContentType::Local, GlobalVariables::PathToLocalVoices}},
        [&] { loaded = true; });
    ASSERT_TRUE(StepUntil([&] { return loaded; }));
    QStringList heard;
    // The last character of a cue is the number of the voice, which is enough to tell the four
    // apart.
    sounds.OnStartPlaying.Add(&manager, [&](const QString &, const QString &cue, Enums::SoundType) { heard << cue.right(1); });
    for (int i = 0; i < 5; ++i) Tap("playVoiceButton");
    // The fifth tap begins again with the first voice. He still speaks at this moment, so his mood
    // has not yet gone back to normal.
    EXPECT_EQ(heard.join(QString()), u"12341"_s);
    EXPECT_EQ(screen->Mood(), u"happy"_s);
    EXPECT_TRUE(StepUntil([this] { return screen->Mood() == u"normal"_s; }, 20)) << "he has finished speaking";
}

TEST(SelectBoyfriendInputNameDialog, TakesTheCharactersOfNames)
{
    // An accepted character comes back as it is, a refused one as a null character. Kana of both
    // widths, kanji with their repetition mark, Latin letters, digits and some signs are accepted.
    for (const QChar c : u"あアｱ漢々ー・！Az9-(「"_s)
        EXPECT_EQ(SelectBoyfriendInputNameDialog::OnValidateInput({}, 0, c), c) << int(c.unicode());
    // The picture character consists of two halves in UTF-16 and the loop goes by halves, so each
    // must be refused on its own. The last one is a rarer kanji outside the accepted range, and
    // the narrow exclamation mark is refused although the wide one passes.
    for (const QChar c : u" 　。、!@_~\U0001F600\u3400"_s)
        EXPECT_TRUE(SelectBoyfriendInputNameDialog::OnValidateInput({}, 0, c).isNull()) << int(c.unicode());
}
