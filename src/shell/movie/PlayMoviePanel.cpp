/*
 * Plays one movie from its bytes to its end callback. PlayMovie stores the callback, wires the
 * button and the player, and starts the controller; a finished or failed movie and a granted skip
 * then all meet in End. The flag unfinished keeps the end from being told twice, and the count in
 * plays ties delayed work to the movie it was meant for.
 */
#include "shell/movie/PlayMoviePanel.h"

#include "common/Etc.h"
#include "engine/core/FrameLoop.h"
#include "shell/dialogs/Ask.h"
#include "shell/screens/ScreenManager.h"

namespace Drov {

void PlayMoviePanel::PlayMovie(const QByteArray &movie, std::function<void()> callback, bool isSkippable, float volume)
{
    onEndMovie = std::move(callback);
    unfinished = true;
    ++plays;
    SetSkippable(isSkippable);
    // The test reads the member, so SetSkippable has to run first.
    if (skippable && buttonSkip) buttonSkip->OnClick.Add(this, [this] { showMovieSkipDialog(); });
    MoviePlayer *player = qmwManaController->player;
    player->OnStatusChange.Add(this, [this](::MovieStatus status) { onChangeStatus(status); });
    player->SetVolume(volume);
    qmwManaController->SetAndPinData(movie);
    qmwManaController->Play();
}

void PlayMoviePanel::StopMovie()
{
    unfinished = false;
    qmwManaController->Stop();
    End();
}

void PlayMoviePanel::onChangeStatus(::MovieStatus status)
{
    if (status != ::MovieStatus::PlayEnd && status != ::MovieStatus::Error) return;
    // Cleared before End, because the callback may hide the panel, and OnDisable would then post a
    // second end.
    unfinished = false;
    End();
}

void PlayMoviePanel::End()
{
    // The bytes go before the callback runs; afterwards this would drop those of a movie the
    // callback has just started. The local copy keeps the function alive while PlayMovie replaces
    // onEndMovie.
    qmwManaController->UnpinData();
    if (const auto callback = onEndMovie) callback(); // which may start the next movie
}

void PlayMoviePanel::showMovieSkipDialog()
{
    auto *screens = ScreenManager::Instance();
    if (MovieStatus() != ::MovieStatus::Playing || !screens) return;
    qmwManaController->Pause(true);
    screens->Start([panel = Ref<PlayMoviePanel>(this), play = plays]() -> Task {
        const bool skip = co_await Ask(nullptr, Etc::FillTextByKey(QStringLiteral("Common-DoYouWantToSkipMovie-text")));
        if (!panel || panel->plays != play || !panel->unfinished) co_return;
        if (skip)
            panel->StopMovie();
        else
            panel->qmwManaController->Pause(false);
    });
}

void PlayMoviePanel::OnDisable()
{
    if (buttonSkip) buttonSkip->OnClick.Remove(this);
    qmwManaController->player->OnStatusChange.Remove(this);
    SetSkippable(false);
    // Hidden in mid-movie by something else than its end: its screen still waits for that. If the screen itself is
    // going, the panel goes with it, and nobody is called.
    if (!std::exchange(unfinished, false)) return;
    FrameLoop::Get().Post([panel = Ref<PlayMoviePanel>(this), play = plays] {
        if (panel && panel->plays == play) panel->End();
    });
}

void PlayMoviePanel::SetSkippable(bool on)
{
    if (std::exchange(skippable, on) != on) emit skippableChanged();
}

} // namespace Drov

#include "moc_PlayMoviePanel.cpp"
