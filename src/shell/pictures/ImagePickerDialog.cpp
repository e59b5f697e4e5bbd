#include "shell/pictures/ImagePickerDialog.h"

#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "engine/canvas/ScreenCapture.h"
#include "shell/assets/MemoryPictures.h"
#include "shell/dialogs/Ask.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundUtil.h"

namespace Drov {
using Enums::ImagePickerStatus;

void ImagePickerDialog::Show(DisplayOption option)
{
    dialogOptions = std::dynamic_pointer_cast<ImagePickerDialogOptions>(option);
    UIBase::Show(std::move(option), true);
    currentOperation = Operation::WaitingForOS;
    Etc::PickImage([self = Ref(this)](const QImage &picked, ImagePickerStatus status) {
        if (self) self->OnPicked(picked, status);
    });
}

void ImagePickerDialog::OnPicked(const QImage &picked, ImagePickerStatus status)
{
    if (currentOperation != Operation::WaitingForOS) return;
    if (status == ImagePickerStatus::Ok) {
        SoundUtil::PlaySe(SoundUtil::SeType::Select);
        picture = picked;
        selectedImage = MemoryPictures::Url(qmlEngine(this), ScreenCapture::Png(picked));
        currentOperation = Operation::Previewing;
        emit previewing();
        return;
    }
    if (status == ImagePickerStatus::CannotAccess || status == ImagePickerStatus::Error) {
        SoundUtil::PlaySe(SoundUtil::SeType::Caution);
        auto message = MessageOption(nullptr, {.Text = status == ImagePickerStatus::Error ? TextHolder::Error : TextHolder::NoPermission});
        if (dialogOptions) message->CalledFromScreenType = dialogOptions->CalledFromScreenType;
        ScreenManager::Instance()->CreateCommonDialog(ScreenAddress::CommonDialogType1Name, message);
    }
    Finish({}, status);
}

void ImagePickerDialog::Finish(const QImage &chosen, ImagePickerStatus status)
{
    if (std::exchange(currentOperation, Operation::None) == Operation::None) return;
    const Ref self(this);
    if (dialogOptions && dialogOptions->Callback) dialogOptions->Callback(chosen, status);
    if (self) Hide();
}

// The gallery has a back key of its own; one that never answers must not hold her here.
void ImagePickerDialog::OnAndroidBackButtonPressed()
{
    PlaySystemSe(GlobalVariables::SeRef04SeCancel);
    Back();
}
} // namespace Drov

#include "moc_ImagePickerDialog.cpp"
