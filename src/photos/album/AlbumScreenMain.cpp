/*
 * Opens the photo book and finds the way back out of it. OnConnect keeps the option she came with,
 * has the gallery list her pictures and then connects the screen; PressBackButton later reads that
 * option to choose where she goes.
 */
#include "photos/album/AlbumScreenMain.h"

#include "net/Endpoint.h"
#include "records/endpoints/Mission.h"
#include "shell/screens/Doors.h"

using namespace Qt::StringLiterals;

namespace Drov {
Task AlbumScreenMain::OnConnect(DisplayOption option)
{
    if (const auto *own = ExactOption<CustomDisplayOption>(option)) from = *own;
    co_await gallery->ShowAlbum();
    co_await ScreenBase::OnConnect(option);
    Api::Endpoint<Api::MissionProgressInfoRequest> progress;
    progress.Request.mission_type = u"otheralbum"_s;
    progress.Quiet = true;
    // The answer is not read, so a failed call changes nothing here.
    co_await progress.Connect();
}

void AlbumScreenMain::OnShow()
{
    auto *screens = ScreenManager::Instance();
    screens->DestroyLoadingScreensByType(Enums::LoadingScreenType::FullScreen);
    screens->ShowLoadingScreenIfNoneWhenConnects = true;
}

void AlbumScreenMain::PressBackButton()
{
    if (gallery->IsBusy()) return;
    using A = ScreenAddress;
    // This flag wins over SampleSTR, which is why the AR camera sets it to false when it sends her
    // here.
    if (from.ShowFromOtherScreen) {
        Doors::Go(A::EtcScreenAddress, NewOption<EtcDisplayOption>(this));
    } else if (from.SampleSTR == "chat"_L1) {
        Doors::Go(A::ChatScreenAddress, NewOption<ChatDisplayOption>(this));
    } else if (from.SampleSTR == "petcamera"_L1) {
        ScreenManager::Instance()->AddLoadingIndicator(Enums::LoadingScreenType::Tips);
        Doors::Go(A::PetCameraScreenAddress, NewOption<PetCameraDisplayOption>(this));
    } else if (from.SampleSTR == "ARCamera"_L1) {
        // From chat to camera to album and back to the camera, the chat is still known as the
        // place to return to.
        auto option = NewOption();
        option->CalledFromScreenType = from.CalledFromScreenPreviousScreen; // there its own way back leads
        Doors::Go(A::ARCameraScreenAddress, option);
    } else {
        Doors::Go(A::MainScreenAddress, NewOption<HomeDisplayOption>(this));
    }
}
} // namespace Drov

#include "moc_AlbumScreenMain.cpp"
