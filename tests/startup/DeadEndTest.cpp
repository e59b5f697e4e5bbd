// Whatever a call on the way to her home answers, she ends on a screen that answers her, and can try again.
#include "common/Etc.h"
#include "net/APIConnectionSwitcher.h"
#include "net/ErrorManager.h"
#include "net/PlayerDataManager.h"
#include "net/VersionManager.h"
#include "shell/Destinations.h"
#include "shell/assets/HttpAssetDownloadManager.h"
#include "shell/screens/Doors.h"
#include "startup/WholeGame.h"

using namespace Drov;
using namespace Qt::StringLiterals;

// One call on the way and where the game must be once the fault is gone. That is home unless
// stated otherwise; /user/create ends at the choice, since a new player has not chosen yet.
struct Step {
    const char *path;
    WholeGame::Place after = WholeGame::Home;
    std::function<void()> prepare = {}; // or the call would not be made
};
// name goes into the report of dead ends, fault is handed to the server as it is.
struct Trouble {
    const char *name, *fault;
};

// Tries every step with every trouble and gathers what went wrong, so that one run shows all the
// dead ends and not just the first.
class DeadEnds : public WholeGame {
public:
    void Walk(const std::vector<Step> &steps, const std::vector<Trouble> &troubles)
    {
        StartAsPlayer();
        QStringList ends;
        for (const Step &step : steps)
            for (const Trouble &trouble : troubles) {
                const QString how = Try(step, QLatin1StringView(trouble.fault));
                // A try that went well has already gone back to the title, and the next one can
                // begin there.
                if (how.isEmpty()) continue;
                ends << u"%1, %2: %3"_s.arg(QLatin1StringView(step.path), QLatin1StringView(trouble.name), how);
                // After a failure the game may be anywhere, so it starts anew. The fault is lifted
                // before that, or the new start could run into it.
                QuitGame();
                Do(u"fault off"_s);
                StartGame();
            }
        EXPECT_TRUE(ends.isEmpty()) << ends.size() << " dead ends:\n" << qPrintable(ends.join(u'\n'));
    }

private:
    // What went wrong for her; empty when nothing did.
    QString Try(const Step &step, const QString &fault)
    {
        const QString path = QString::fromLatin1(step.path);
        // Downloads are left out of the check below that the call was really made.
        const bool posted = !path.startsWith(u"/content/"_s);
        if (step.prepare) step.prepare();
        Do(u"fault %1 %2"_s.arg(path, fault));
        // Counted after the preparation and before the tap, so that just the calls of this try
        // make a difference.
        const int before = Asked(path);
        TapTitle();
        // A stalled call gets no answer. Once it is out, a single frame as long as the call's
        // limit lets it time out without the test waiting that long. A jump made before the call
        // would be lost on it.
        if (fault.startsWith(u"stall"_s)) {
            if (!Until([&] { return Asked(path) > before; })) return u"was not called; "_s + Sight();
            Wait(.1);
            phone->Frame(CallLimit);
        }
        Place place = Arrive();
        // A lost call may leave the count as it was, so it is exempt here. Changing the text of
        // that trouble in the table would end the exemption.
        if (posted && fault != u"lose once"_s && Asked(path) == before) return u"was not called; "_s + Sight();
        if (place == Nowhere) return u"stands nowhere; "_s + Sight();
        if (!Answers(place)) return u"the screen does not answer; "_s + Sight();

        // Some faults are given without once and would hit the second try, too.
        Do(u"fault off"_s);
        // A second try is needed just when the trouble has sent her to the title. If she got
        // through, the first arrival is what is compared.
        if (place == Title) {
            TapTitle();
            place = Arrive();
        }
        if (place != step.after) return u"the second try fails; "_s + Sight();
        BackToTitle();
        return {};
    }
};

// Six ways for one call to go wrong, each for one time, so that asking again gets the true answer.
// Try() looks at two of these texts: it jumps ahead for those that begin with stall, and compares
// with "lose once" word for word.
static const std::vector<Trouble> CallTroubles{
    {"server message", "code=30001 once"},       {"silent code", "code=20440 once"}, {"broken body", "broken once"},
    {"500 with a page", "status=500 html once"}, {"time-out", "stall once"},         {"dropped connection", "lose once"}};

TEST_F(DeadEnds, InTheChain)
{
    std::vector<std::unique_ptr<APIConnectionSwitcher>> switchers; // each asks once in its life
    // Some calls are not made again by themselves in a later try, and these bring their own
    // preparation: a new switcher, a master data version set back, or an empty session, for which
    // a player has to be created.
    Walk({{"/connection/info", Home, [&] { switchers.push_back(std::make_unique<APIConnectionSwitcher>()); }},
          {"/versions"},
          {"/login"},
          {"/master/list", Home, [] { VersionManager::ResetMasterDataVersion(); }},
          {"/user/info"},
          {"/user/create", Choice, [] { PlayerDataManager::CurrentSessionInfo = {}; }}},
         CallTroubles);
}

TEST_F(DeadEnds, OnTheWayHome)
{
    // No step needs a preparation: all of these calls are made anew on each way home, and Try()
    // reports one that is not.
    Walk({{"/loginbonus"},
          {"/home"},
          {"/mission/progressVuro"},
          {"/user/profileimage"},
          {"/memories/list"},
          {"/store/list"},
          {"/mission/toast"}},
         CallTroubles);
}

TEST_F(DeadEnds, InTheDownloads)
{
    // Keeps the film from coming out of the cache, as then there would be no download to disturb.
    const auto fetchMovies = [] { HttpAssetDownloadManager::AllowCacheLoad = false; };
    // These faults last until they are lifted, so asking again does not help. The game has to give
    // up, and still find its way at the second try.
    Walk({{"/content/Videos/BoyfriendIntroMovies/9_16/intropv_02_16-9.mvq", Home, fetchMovies}, {"/content/catalog.json"}},
         {{"500", "status=500"}, {"broken body", "broken"}, {"dropped connection", "lose"}});
}

TEST_F(WholeGame, OpensEveryPageAlthoughAnAnswerGetsLost)
{
    StartAsPlayer();
    TapTitle();
    ASSERT_EQ(Arrive(), Home);
    // Pages with the option they are opened with, and the call whose answer gets lost as they
    // open.
    const struct {
        QString address;
        DisplayOption option;
        const char *path;
    } pages[] = {
        {ScreenAddress::MissionScreenAddress, NewOption(), "/mission/list"},
        {ScreenAddress::PresentBoxScreenAddress, NewOption(), "/presentbox/list"},
        {ScreenAddress::BoyInfoScreenAddress, NewOption<BoyInfoDisplayOption>(), "/boyfriend/condition"},
        {ScreenAddress::ARCameraScreenAddress, NewOption(), "/picture/combine/list"},
        {ScreenAddress::TwoMemoryScreenAddress, NewOption<TwoMemoryDisplayOption>(), "/memories/list"},
        {ScreenAddress::MyInfoScreenAddress, NewOption(), "/user/info"},
    };
    for (const auto &page : pages) {
        SCOPED_TRACE(page.path);
        Do(u"fault %1 drop once"_s.arg(QLatin1StringView(page.path)));
        const int before = Asked(page.path);
        ASSERT_TRUE(Doors::Go(page.address, page.option));
        // A page is there when the last screen allows the back button and none is loading any
        // longer.
        const auto shows = [] {
            const auto *screens = ScreenManager::Instance();
            const auto *last = screens->ShowingLastScreen();
            return last && last->AllowBackButton && screens->ShowingLoadingScreenList.empty();
        };
        // More than before + 1 means two calls at least: the one whose answer was dropped and the
        // one that made up for it.
        ASSERT_TRUE(Until([&] { return Asked(page.path) > before + 1 && shows(); })) << qPrintable(Sight());
        Wait(.5);
        // The repeat has mended it, so she is not bothered with a message.
        EXPECT_FALSE(phone->Find(u"dialogPanel"_s)) << qPrintable(Sight());
    }
}

TEST_F(WholeGame, TellsHerWhatHappenedOnceAndWhereItLeads)
{
    StartAsPlayer();
    using Texts = ErrorManager::TextHolder;
    const QString &dropped = Texts::ConnectionTimedOutText;
    const QString update = Etc::FillTextByKey(u"Common-AppUpdateRequired-text"_s);
    // Where the server sends a message of its own, as with 10100 and 30001, that text is shown.
    // The others have theirs on the phone, except 20440, which passes without a word. The last two
    // cases let her go on to her home.
    const struct {
        const char *fault;
        QString text;
        Place place;
    } cases[] = {
        {"code=10001", Texts::ScheduleUpdatedText, Title},
        {"code=10010", Texts::AuthenticationFailedText, Title},
        {"code=10012", Texts::TokenTimeOutText, Title},
        {"code=10100 message=点検中", u"点検中"_s, Title},
        {"code=10200", update, Title},
        {"code=10201", Texts::ResourceUpdateRequiredText, Title},
        {"code=10202", Texts::ResourceUpdateRequiredText, Title},
        {"code=10012,10100 message=点検中", Texts::TokenTimeOutText, Title}, // the more important one alone
        {"status=204", dropped, Title},
        {"status=403", dropped, Title},
        {"status=502 html", dropped, Title},
        {"broken", dropped, Title},
        {"empty", dropped, Title},
        {"lose times=2", dropped, Title},                     // it asks twice
        {"code=30001 message=満員です", u"満員です"_s, Home}, // her state as she had it will do
        {"code=20440", {}, Home},
    };
    for (const auto &c : cases) {
        SCOPED_TRACE(c.fault);
        // The messages gather over the whole test, and a case may see just its own.
        messages.clear();
        Do(u"fault /user/info once %1"_s.arg(QString::fromUtf8(c.fault)));
        TapTitle();
        const Place place = Arrive();
        EXPECT_EQ(place, c.place) << qPrintable(Sight());
        // The {} in the table is a null text and stands for no message at all. In the other cases
        // there has to be exactly one, so a second message fails the test as much as a wrong one.
        EXPECT_EQ(messages, c.text.isNull() ? QStringList() : QStringList{c.text});
        // The next case begins with a tap on the title.
        if (place != Title) BackToTitle();
    }
}
