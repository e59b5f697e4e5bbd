/*
 * Fills a bar by frame time and hides the dialog when it is full. Show takes over the texts and
 * callbacks, and OnUpdate does the rest.
 */
#include "photos/album/AlbumProgressDialog.h"

namespace Drov {
void AlbumProgressDialog::Show(DisplayOption given)
{
    if (const auto *option = ExactOption<AlbumProgressDialogIDisplayOptionBase>(given)) {
        messageText = option->MessageText;
        pictures = option->Pictures;
        OnFinishedHide = option->OnFinish;
        emit changed();
    }
    OnFinishedShow = [this] { SetUpdating(true); };
    UIBase::Show(given, true);
}

void AlbumProgressDialog::OnUpdate()
{
    // Frames of 0.4 seconds give 0.4, 0.8 and then 1, not 1.2, so the percentage ends at 100.
    value = std::min(1., value + FrameLoop::Get().DeltaTime() / sliderMaxSec);
    emit progressed();
    if (value < 1) return;
    SetUpdating(false);
    Hide();
}
} // namespace Drov

#include "moc_AlbumProgressDialog.cpp"
