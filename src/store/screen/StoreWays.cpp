// The ways out of the shop.
#include "shell/screens/Deal.h"
#include "shell/screens/Doors.h"
#include "shell/sound/SoundUtil.h"
#include "store/screen/StoreScreenMain.h"

using namespace Qt::StringLiterals;

namespace Drov {
void StoreScreenMain::OnAndroidBackButtonPressed()
{
    SoundUtil::PlaySe(SoundUtil::SeType::Select);
    OnBackButtonPressed();
}

void StoreScreenMain::OnBackButtonPressed()
{
    if (Deal::Instance()->IsBusy()) return;
    if (storeDisplayMode == StoreDisplayMode::History) {
        // std::exchange sets the flag and returns its old value in one step. The first press finds
        // false and starts CloseHistory; a second press finds true and does nothing.
        if (!std::exchange(fetching, true)) Start([this] { return CloseHistory(); });
    } else if (storeDisplayMode == StoreDisplayMode::Regulation) {
        CloseRegulation();
    } else if (storeDisplayMode == StoreDisplayMode::Current) {
        GoBack();
    }
}

// Whoever is not listed, or has no way in by himself, is left for home: the shop has no tab bar.
void StoreScreenMain::GoBack()
{
    // These two build their options in methods of their own, with flags and the note, so they stay
    // out of the table below.
    if (openedFromScreen == ScreenTypes::Chat) return GoToChat();
    if (openedFromScreen == ScreenTypes::PetCamera) return GoToPetCamera();

    struct Way {
        ScreenType from;
        const QString &address;
        DisplayOption option;
    };
    const auto story = NewOption<StoryDisplayOption>(this);
    // StoryScreen::StartTab reads this token as the name of a StoryType when the shop is the
    // caller. "Yami" opens the Sub tab there, and a name it does not know opens Main.
    story->Token = note;
    const auto memories = NewOption<TwoMemoryDisplayOption>(this);
    memories->TransitionPanel = note == u"TodayWord"_s ? MemoryPanelType::TodayWord : MemoryPanelType::Memory;
    using A = ScreenAddress;
    // A new opener needs a row here with the option type that its screen expects:
    // StoryScreen::OnConnect, for one, falls back to default wishes when it gets another type. All
    // the options are built on each call, before the search, so building one must have no side
    // effects.
    const Way ways[] = {{ScreenTypes::Etc, A::EtcScreenAddress, NewOption<EtcDisplayOption>(this)},
                        {ScreenTypes::Story, A::StoryAddress, story},
                        {ScreenTypes::TwoMemory, A::TwoMemoryScreenAddress, memories},
                        {ScreenTypes::Album, A::AlbumScreenAddress, NewOption<AlbumDisplayOption>(this)},
                        {ScreenTypes::ARCamera, A::ARCameraScreenAddress, NewOption(this)},
                        {ScreenTypes::SnsShare, A::SnsShareScreen, NewOption<SnsShareDisplayOption>(this)},
                        {ScreenTypes::BoyInfo, A::BoyInfoScreenAddress, NewOption<BoyInfoDisplayOption>(this)},
                        {ScreenTypes::ChatSelectBoy, A::ChatSelectBoyScreenAddress, NewOption(this)},
                        {ScreenTypes::ApiSetting, A::ApiSettingScreenAddress, NewOption(this)},
                        {ScreenTypes::AppConfig, A::AppConfigScreenAddress, NewOption(this)},
                        {ScreenTypes::MyInfo, A::MyInfoScreenAddress, NewOption(this)},
                        {ScreenTypes::PresentBox, A::PresentBoxScreenAddress, NewOption(this)}};
    // The first row that matches wins, so a second row for the same screen would never be reached.
    for (const Way &way : ways)
        if (way.from == openedFromScreen) {
            Doors::Go(way.address, way.option);
            return;
        }
    Doors::Go(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>(this));
}

void StoreScreenMain::GoToChat()
{
    auto option = NewOption<ChatDisplayOption>(this);
    option->ShowFromStore = true;
    option->SampleSTR = note;
    Doors::Go(ScreenAddress::ChatScreenAddress, option);
}

void StoreScreenMain::GoToPetCamera()
{
    auto option = NewOption<PetCameraDisplayOption>(this);
    option->showFromMain = true;
    // In GoToChat this field carries the note. Here it holds a fixed text, and the note travels in
    // storeNote instead.
    option->SampleSTR = u"From Store"_s;
    option->storeNote = note;
    ScreenManager::Instance()->AddLoadingIndicator(Enums::LoadingScreenType::Tips);
    Doors::Go(ScreenAddress::PetCameraScreenAddress, option);
}

// The same shelf, kept by the other one.
void StoreScreenMain::OnSwitched()
{
    auto option = NewOption<StoreDisplayOptions>();
    // The opener is copied by hand, so that someone who came from the album can still go back
    // there after switching. If openedFromScreen became the shop itself, GoBack would find no row
    // for it and end at home.
    option->CalledFromScreenType = openedFromScreen;
    option->ForceMenuSelection = currentMenuSelection;
    Doors::Go(ScreenAddress::StoreBoxScreenAddress, option);
}
} // namespace Drov
