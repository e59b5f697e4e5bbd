#include "photos/album/AlbumScreenMain.h"

#include "net/Endpoint.h"
#include "records/endpoints/Mission.h"
#include "shell/screens/Doors.h"

using namespace Qt::StringLiterals;

namespace Drov {
QVariant AlbumScreenMain::Texts()
{
    using T = TextHolder;
    return QVariantMap{{u"header"_s, QString(T::HeaderText)},        {u"pick"_s, QString(T::PickButtonText)},
                       {u"cancel"_s, QString(T::CancelText)},        {u"remove"_s, QString(T::DeleteButtonText)},
                       {u"save"_s, QString(T::SaveButtonText)},      {u"share"_s, QString(T::ShareButtonText)},
                       {u"home"_s, QString(T::SetToHomeButtonText)}, {u"atHome"_s, QString(T::UnderSettingText)},
                       {u"newest"_s, QString(T::NewestFirstText)},   {u"oldest"_s, QString(T::OldestFirstText)},
                       {u"blank"_s, QString(T::BlankText)},          {u"gone"_s, QString(T::GoneText)}};
}

Task AlbumScreenMain::OnConnect(DisplayOption option)
{
    if (const auto *own = ExactOption<CustomDisplayOption>(option)) from = *own;
    auto *screens = ScreenManager::Instance();
    screens->UnloadPreviousScreen();
    screens->UnloadFooterByType(ScreenTypes::Footer);
    co_await gallery->ShowAlbum();
    co_await ScreenBase::OnConnect(option);
    Api::Endpoint<Api::MissionProgressInfoRequest> progress;
    progress.Request.mission_type = u"otheralbum"_s;
    progress.Quiet = true;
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
    if (from.ShowFromOtherScreen) {
        Doors::Go(A::EtcScreenAddress, NewOption<EtcDisplayOption>(this));
    } else if (from.SampleSTR == "chat"_L1) {
        Doors::Go(A::ChatScreenAddress, NewOption<ChatDisplayOption>(this));
    } else if (from.SampleSTR == "petcamera"_L1) {
        ScreenManager::Instance()->AddLoadingIndicator(Enums::LoadingScreenType::Tips);
        Doors::Go(A::PetCameraScreenAddress, NewOption<PetCameraDisplayOption>(this));
    } else if (from.SampleSTR == "ARCamera"_L1) {
        auto option = NewOption<ARCameraDisplayOption>();
        option->CalledFromScreenType = from.CalledFromScreenPreviousScreen; // there its own way back leads
        Doors::Go(A::ARCameraScreenAddress, option);
    } else {
        Doors::Go(A::MainScreenAddress, NewOption<HomeDisplayOption>(this));
    }
}
} // namespace Drov

#include "moc_AlbumScreenMain.cpp"
