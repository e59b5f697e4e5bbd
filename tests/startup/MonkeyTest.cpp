/*
 * Plays the whole game with random taps, back keys, failing calls, jumps and pauses, one round for
 * each seed, and then demands that the title and after it the home screen can still be reached. A
 * round begins and ends at the title, and the game is not started anew in between, so its state
 * carries over from one seed to the next. The first round that fails ends the test, with the list
 * of its steps in the message.
 */
#include "engine/canvas/GameCanvas.h"
#include "engine/core/AppEvents.h"
#include "engine/services/StandIns.h"
#include "shell/screens/ScreenManager.h"
#include "shell/transitions/Transitions.h"
#include "startup/InitScreen.h"
#include "startup/WholeGame.h"
#include <QRandomGenerator>
#include <QTest>
using namespace Drov;
using namespace Qt::StringLiterals;
TEST_F(WholeGame, Monkey)
{
    StartAsPlayer();
    if (auto *system = dynamic_cast<DesktopSystem *>(Device::Get().System.get())) system->Launching = false;
    // An unset variable counts as 0, so without ROUNDS nothing is played. SEED=40 ROUNDS=3 plays
    // 40, 41 and 42.
    const int first = qEnvironmentVariableIntValue("SEED"), rounds = qEnvironmentVariableIntValue("ROUNDS");
    for (int seed = first; seed < first + rounds; ++seed) {
        QRandomGenerator random{quint32(seed)};
        const auto dice = [&](int n) { return int(random.bounded(n)); };
        QStringList done;
        TapTitle();
        // In one round of three the steps begin right after the tap on the title, while the game
        // is still starting.
        if (dice(3)) Arrive(true, 20);
        const char *faults[] = {"code=30001 once", "code=20440 once", "code=10012 once", "broken once", "lose once", "delay=0.3 once", "code=10015 once"};
        for (int step = 0; step < 40; ++step) {
            // Of 30 sides, 0 to 19 tap, 20 to 23 go back, 24 and 25 set a fault, and 26 to 29 have
            // one action each.
            const int what = dice(30);
            if (what < 20) {
                const QPoint at(dice(375), dice(667));
                done << u"tap %1,%2"_s.arg(at.x()).arg(at.y());
                QTest::mouseClick(&phone->window, Qt::LeftButton, {}, at);
            } else if (what < 24) {
                done << u"back"_s;
                GameCanvas::Instance()->BackKeyDown();
            } else if (what < 26) {
                // The 7 is the length of the list above and has to change with it.
                const char *fault = faults[dice(7)];
                done << u"fault "_s + QLatin1StringView(fault);
                Do(u"fault * "_s + QLatin1StringView(fault));
            } else if (what == 26) {
                done << u"home"_s;
                // The step is noted even if the status forbids it, so the list shows what was
                // rolled and not what took effect.
                if (InitScreen::InitStatus == u"MainScreenShown"_s) Transitions::Instance()->FinalizeAllBeforeGoHome();
            } else if (what == 27) {
                done << u"chat"_s;
                if (InitScreen::InitStatus == u"MainScreenShown"_s) Transitions::Instance()->FinalizeAllBeforeGoToChat();
            } else if (what == 28) {
                done << u"pause"_s;
                AppEvents::Get().SetPaused(true);
                Wait(.1);
                AppEvents::Get().SetPaused(false);
            } else {
                done << u"push"_s;
                if (InitScreen::InitStatus == u"TitleScreenShown"_s) InitScreen::Instance()->Init();
            }
            // Three times in four 0 to 0.9 seconds, else 0 to 2.9, so that many steps fall into a
            // transition that is still running.
            const double wait = dice(4) ? dice(10) / 10. : dice(30) / 10.;
            done << QString::number(wait);
            Wait(wait);
        }
        // From here on the calls must succeed, or a fault left over would be blamed on the game.
        Do(u"fault off"_s);
        const QString before = Sight();
        Wait(3);
        Transitions::Instance()->FinalizeAllBeforeReturnToTitle();
        Place place = Arrive();
        if (place != Title) {
            ADD_FAILURE() << "seed " << seed << " no title: " << qPrintable(Sight()) << "\nbefore " << qPrintable(before) << "\n" << qPrintable(done.join(u' '));
            // ADD_FAILURE does not leave the function, and the next seed could not start from
            // here.
            return;
        }
        TapTitle();
        place = Arrive();
        if (place != Home) {
            // The choice of a boyfriend may come before home, so the place is asked for again
            // afterwards.
            if (place == Choice) { ChooseHim(); place = Arrive(); }
            if (place != Home) {
                ADD_FAILURE() << "seed " << seed << " no home: " << qPrintable(Sight()) << "\nbefore " << qPrintable(before) << "\n" << qPrintable(done.join(u' '));
                return;
            }
        }
        BackToTitle();
        fprintf(stderr, "seed %d fine; was: %s\n", seed, qPrintable(before.left(300)));
    }
}
