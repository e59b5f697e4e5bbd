/*
 * Plays generated movies in a PlayMoviePanel made from QML and checks that its end callback comes
 * exactly once for each movie. Play shows the panel and passes a callback that counts the end and
 * hides the panel again, so visibility and count together tell how a movie finished. The skip
 * button opens a dialog on the same canvas, which Question looks up and Answer presses. The tests
 * wait for a state with a time limit, then act on it.
 */
#include "shell/dialogs/CommonDialogUIType1.h"
#include "shell/movie/PlayMoviePanel.h"
#include "shell/screens/ScreenManager.h"
#include "support/Harness.h"
#include "tests/engine/sound/Samples.h"

#include <QQmlComponent>

using namespace Drov;

struct MoviePanelTest : Harness {
    GameCanvas *canvas = GameCanvas::Open(window, templates);
    // Declared after canvas because its initializer dereferences it; members are initialized in
    // the order of declaration.
    ScreenManager screens{*canvas, templates};
    PlayMoviePanel *panel = nullptr;
    int ended = 0;

    MoviePanelTest()
    {
        QQmlComponent part(&engine);
        part.setData("import QtQuick\nimport Velmina\nMoviePanel { }", QUrl());
        panel = dynamic_cast<PlayMoviePanel *>(part.create());
        // A failed QML build gives null here, and every test would dereference it, so the run
        // stops with the QML error.
        if (!panel) qFatal("%s", qPrintable(part.errorString()));
        panel->setParentItem(canvas->Stage());
        // The parent item only places the panel in the scene. This parent makes the canvas delete
        // it, since create() leaves the object to its caller.
        panel->setParent(canvas);
    }
    void Play(const QByteArray &movie, bool skippable = false)
    {
        // Comes first because the callback of an earlier movie has hidden the panel.
        panel->SetActive(true);
        panel->PlayMovie(
            movie,
            [this] {
                ++ended;
                panel->SetActive(false);
            },
            skippable, 1);
    }
    bool Playing() { return panel->MovieStatus() == MovieStatus::Playing; }
    CommonDialogUIType1 *Question() { return canvas->Dialogs()->findChild<CommonDialogUIType1 *>(); }
    // Answers the question of the skip button.
    void Answer(bool yes)
    {
        auto *question = Question();
        ASSERT_TRUE(question);
        // The dialog takes no press while it is still coming in. The second after the press lets
        // it leave and the movie react.
        EXPECT_TRUE(StepUntil([&] { return question->Interactable(); }, 3));
        yes ? question->PressRight() : question->PressLeft();
        Step(1);
    }
    const QByteArray movie = Samples::Movie(QList<int>(60, 100), 0.3f);
};

TEST_F(MoviePanelTest, AnyEndClosesIt)
{
    const QByteArray whole = Samples::Movie(QList<int>(20, 100));
    // A full movie, one cut in half, bytes that are no movie and no bytes at all: each has to end
    // through the same callback, so that a screen waiting for it never hangs.
    for (const QByteArray &bytes : {whole, movie.left(movie.size() / 2), QByteArray("broken"), QByteArray()}) {
        ended = 0;
        Play(bytes);
        EXPECT_TRUE(StepUntil([this] { return !panel->isVisible(); }, 4)) << bytes.size();
        // Time for a wrong second call of the callback to show up in the count.
        Step(0.5);
        EXPECT_EQ(ended, 1) << bytes.size();
    }
    ended = 0;
    Play(movie);
    ASSERT_TRUE(StepUntil([this] { return panel->MoviePlayTime() >= 1; }, 3));
    panel->StopMovie();
    Step(0.5);
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(panel->isVisible());
}

TEST_F(MoviePanelTest, SkippingAsksFirst)
{
    Play(movie, false);
    ASSERT_TRUE(StepUntil([this] { return Playing(); }, 3));
    EXPECT_FALSE(Find("buttonSkip"));
    panel->StopMovie();

    // The stop above ended the first movie through the callback too, so the count starts afresh.
    ended = 0;
    Play(movie, true);
    ASSERT_TRUE(StepUntil([this] { return Playing(); }, 3));
    Click("buttonSkip");
    ASSERT_TRUE(StepUntil([this] { return Question(); }, 1));
    // Read only once the question is there. The time must stand still for a second, then move on
    // after the "no".
    const qint64 time = panel->MoviePlayTime();
    Step(1);
    EXPECT_EQ(panel->MoviePlayTime(), time) << "it waits for the answer";
    Answer(false);
    EXPECT_GT(panel->MoviePlayTime(), time);
    EXPECT_EQ(ended, 0);

    Click("buttonSkip");
    ASSERT_TRUE(StepUntil([this] { return Question(); }, 1));
    Answer(true);
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(panel->isVisible());
}

TEST_F(MoviePanelTest, AnAnswerComesTooLateForTheNextMovie)
{
    Play(movie, true);
    ASSERT_TRUE(StepUntil([this] { return Playing(); }, 3));
    Click("buttonSkip");
    ASSERT_TRUE(StepUntil([this] { return Question(); }, 1));
    panel->StopMovie(); // the back key of its screen
    Play(movie, true);
    // The question still belongs to the first movie, whose stop has already been counted. Its
    // "yes" must neither raise the count to 2 nor hide the panel, which now shows the second
    // movie.
    Answer(true);
    EXPECT_EQ(ended, 1);
    EXPECT_TRUE(panel->isVisible());
}

TEST_F(MoviePanelTest, HiddenInMidMovieItStillTellsItsScreen)
{
    Play(movie);
    EXPECT_EQ(panel->opacity(), 0) << "there is no picture yet";
    ASSERT_TRUE(StepUntil([this] { return Playing(); }, 3));
    EXPECT_TRUE(StepUntil([this] { return panel->opacity() == 1; }, 1));
    // The callback calls SetActive(false) again from within this end, and the count must still be
    // 1.
    panel->SetActive(false);
    Step(0.1);
    EXPECT_EQ(ended, 1);
    EXPECT_NE(panel->MovieStatus(), MovieStatus::Playing);
}
