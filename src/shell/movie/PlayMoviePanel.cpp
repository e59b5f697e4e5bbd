#include "shell/movie/PlayMoviePanel.h"

#include "common/Etc.h"
#include "engine/core/FrameLoop.h"
#include "shell/dialogs/CommonDialogUIType1.h"
#include "shell/screens/ScreenManager.h"

namespace Drov {

void PlayMoviePanel::PlayMovie(const QByteArray &movie, std::function<void()> callback, bool isSkippable, float volume)
{
    onEndMovie = std::move(callback);
    unfinished = true;
    ++plays;
    SetSkippable(isSkippable);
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
    unfinished = false;
    End();
}

void PlayMoviePanel::End()
{
    qmwManaController->UnpinData();
    if (const auto callback = onEndMovie) callback(); // which may start the next movie
}

void PlayMoviePanel::showMovieSkipDialog()
{
    auto *screens = ScreenManager::Instance();
    if (MovieStatus() != ::MovieStatus::Playing || !screens) return;
    qmwManaController->Pause(true);
    const auto option = NewOption<CommonDialogUIType1::ConfirmationDialogOption>();
    option->MessageTextStr = Etc::FillTextByKey(QStringLiteral("Common-DoYouWantToSkipMovie-text"), QString());
    option->DestroyAfterClosed = true;
    option->AllowAndroidBackButton = true;
    option->OnCloseAction = [panel = Ref<PlayMoviePanel>(this), play = plays](Enums::CommonDialogButtonEnums button, bool) {
        if (!panel || panel->plays != play || !panel->unfinished) return;
        if (button == Enums::CommonDialogButtonEnums::OKButton)
            panel->StopMovie();
        else if (button == Enums::CommonDialogButtonEnums::CancelButton)
            panel->qmwManaController->Pause(false);
    };
    if (!screens->CreateCommonDialog(ScreenAddress::CommonDialogType1Name, option)) qmwManaController->Pause(false);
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
