// Somebody taps about without looking while calls fail: she must never end on a screen that has stopped answering.
#include "engine/canvas/GameCanvas.h"
#include "engine/core/AppEvents.h"
#include "shell/screens/ScreenManager.h"
#include "shell/transitions/Transitions.h"
#include "startup/InitScreen.h"
#include "startup/WholeGame.h"

#include <QRandomGenerator>
#include <QTest>

using namespace Drov;
using namespace Qt::StringLiterals;

// Play does the damage and gives back the list of its steps; Rests judges whether the screen she
// ends on can still be used.
class RandomPlay : public WholeGame {
public:
    QStringList Play(quint32 seed)
    {
        // The dice take their sides from the length of this list, so entries can be added freely.
        static constexpr const char *faults[] = {"code=30001", "code=20440", "code=10012", "code=10015", "broken", "lose", "delay=0.3"};
        QRandomGenerator random(seed);
        const auto dice = [&random](int sides) { return int(random.bounded(sides)); };
        auto *ways = Transitions::Instance();
        QStringList done;
        for (int step = 0; step < 40; ++step) {
            // Of 30 sides, 0 to 19 tap, 20 to 23 go back, 24 and 25 set a fault, 26 and 27 jump,
            // 28 and 29 pause.
            const int what = dice(30);
            // The jumps are made only from within the running game. The step is noted either way.
            const bool playing = InitScreen::InitStatus == u"MainScreenShown"_s;
            if (what < 20) {
                const QPoint at(dice(phone->window.width()), dice(phone->window.height()));
                done << u"tap %1,%2"_s.arg(at.x()).arg(at.y());
                QTest::mouseClick(&phone->window, Qt::LeftButton, {}, at);
            } else if (what < 24) {
                done << u"back"_s;
                GameCanvas::Instance()->BackKeyDown();
            } else if (what < 26) {
                done << u"fault * %1 once"_s.arg(QLatin1StringView(faults[dice(int(std::size(faults)))]));
                // The note in the list is the command itself, such as fault * broken once, so a
                // failed play can be repeated from its message.
                Do(done.constLast());
            } else if (what < 28) {
                done << (what == 26 ? u"go home"_s : u"go to the chat"_s);
                if (playing) what == 26 ? ways->FinalizeAllBeforeGoHome() : ways->FinalizeAllBeforeGoToChat();
            } else {
                done << u"pause"_s;
                AppEvents::Get().SetPaused(true);
                Wait(.1);
                AppEvents::Get().SetPaused(false);
            }
            Wait(dice(4) ? dice(10) / 10. : dice(30) / 10.);
        }
        // Off before the judgement, so that what follows is not the work of a fault left over.
        Do(u"fault off"_s);
        return done;
    }
    // Loading does not count as rest, nor does a screen without the back button or no screen at
    // all.
    bool Rests()
    {
        const auto *screens = ScreenManager::Instance();
        const auto *last = screens->ShowingLastScreen();
        return last && last->AllowBackButton && screens->ShowingLoadingScreenList.empty();
    }
};

// PLAYS=500 plays longer.
TEST_F(RandomPlay, NeverEndsInFrontOfADeadScreen)
{
    StartAsPlayer();
    // Five is the least: unset gives 0 and so 5, and PLAYS=3 also gives 5.
    const int plays = std::max(5, qEnvironmentVariableIntValue("PLAYS"));
    for (int seed = 0; seed < plays; ++seed) {
        TapTitle();
        const QStringList done = Play(quint32(seed));
        const auto told = [&] { return qPrintable(u"play %1: %2\n%3"_s.arg(seed).arg(Sight(), done.join(u", "_s))); };
        // A message may be up instead of a resting screen, since it can be answered. A dead screen
        // offers neither, and the wait runs out.
        ASSERT_TRUE(Until([&] { return !ScreenManager::Instance()->UIBlocking.Get() && (Rests() || phone->Find(u"dialogPanel"_s)); }))
            << told();
        if (!Rests()) Arrive(true, 8); // closes the message that is up
        // Closing the message may lead to another screen or another message, so the same is asked
        // again.
        ASSERT_TRUE(Until([&] { return Rests() || phone->Find(u"dialogPanel"_s); })) << told();
        BackToTitle();
        TapTitle();
        Place place = Arrive();
        if (place == Choice) { // the server had rejected her account
            ChooseHim();
            place = Arrive();
        }
        ASSERT_EQ(place, Home) << told();
        BackToTitle();
    }
}
