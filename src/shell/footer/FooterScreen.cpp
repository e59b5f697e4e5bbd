/*
 * Turns a tap on the tab bar into a change of screen, and keeps the lit tab and the counts in step
 * with what lies behind the bar. A main screen awaits ShowFor, which refreshes a bar that is there
 * or opens one and waits for it. Press lights the tab and locks the input, then Open picks the
 * address and its option and hands them to Doors, whose callbacks either note the arrival or put
 * the old status back. OnUpdate moves the bar between the stage and the screen on top.
 */
#include "shell/footer/FooterScreen.h"

#include "net/PlayerDataManager.h"
#include "shell/screens/Doors.h"

using namespace Qt::StringLiterals;

namespace Drov {
using Enums::LoadingScreenType;

void FooterScreen::Init(const FooterDisplayOption &option)
{
    // A count that the option leaves out keeps its last value. Likewise, a screen type other than
    // the three below leaves footerStatus as it was.
    newMessagesCount = option.newMessages.value_or(newMessagesCount);
    newStoriesCount = option.newStories.value_or(newStoriesCount);
    if (option.CalledFromScreenType == ScreenTypes::Home) footerStatus = Status::Home;
    if (option.CalledFromScreenType == ScreenTypes::Story) footerStatus = Status::Story;
    if (option.CalledFromScreenType == ScreenTypes::Etc) footerStatus = Status::Etc;
    // Ends the hold of the last tap, so that Tab() goes by footerStatus again.
    pressedTab = -1;
    emit changed();
}

Task FooterScreen::OnConnect(DisplayOption option)
{
    if (auto *own = ExactOption<FooterDisplayOption>(option)) Init(*own);
    co_await ScreenBase::OnConnect(option);
}

// It lies above the screens, but below the dialogs that belong to one, and is dimmed with the screen until their ground has gone.
void FooterScreen::OnUpdate()
{
    static constexpr double GroundFades = .3;
    auto *canvas = GameCanvas::Instance();
    ScreenBase *screen = ScreenManager::Instance()->ShowingLastScreen();
    if (screen && screen->CommonDialogParent && screen->parentItem() == canvas->Screens() &&
        (screen->KeepsGround || std::ranges::any_of(screen->CommonDialogParent->childItems(), &QQuickItem::isVisible))) {
        // Renewed in every frame that has a dialog or a kept ground. If that was last so at 10.0,
        // the bar stays under the screen until 10.3 and then returns to the stage.
        dimmedBy = screen;
        dimmedAt = FrameLoop::Get().RealTime();
    }
    // The screen must still be the one that was dimmed: when another comes on top, the bar goes
    // back to the stage without waiting.
    const bool dimmed = screen && dimmedBy == screen && FrameLoop::Get().RealTime() - dimmedAt < GroundFades;
    setParentItem(dimmed ? static_cast<QQuickItem *>(screen) : canvas->Stage());
    if (aside && !canvas->IsCovered()) {
        aside = false;
        emit asideChanged();
    }
}

Task FooterScreen::ShowFor(const ScreenBase *screen)
{
    auto option = NewOption<FooterDisplayOption>(screen);
    option->newStories = PlayerDataManager::CurrentHomeSaveData.new_story;
    option->newMessages = PlayerDataManager::CurrentHomeSaveData.new_chat;

    auto *screens = ScreenManager::Instance();
    // With a bar already there, the new counts and status go into it and there is nothing to wait
    // for.
    if (!screens->SearchForFootersInList(ScreenTypes::Footer).empty()) {
        Instance()->Init(*option);
        co_return;
    }
    // Both callbacks set this one flag, so the wait ends whichever of them is called. It is shared
    // because they may outlive this coroutine.
    const auto done = std::make_shared<bool>(false);
    const auto end = [done] { *done = true; };
    if (screens->ShowFooter(ScreenAddress::FooterAddress, option, [end](ScreenBase *) { end(); }, end))
        co_await Until([done] { return *done; });
}

void FooterScreen::Dismiss()
{
    static constexpr double Way = .25;
    lock.Release();
    setEnabled(false);
    SetIsShowingScreen(false);
    setParentItem(GameCanvas::Instance()->Stage()); // its screen may go first
    // An inactive bar goes at once, without the slide.
    if (!Active()) return Destroy();
    Start([this]() -> Task {
        co_await Until([] { return !GameCanvas::Instance()->IsCovered(); }); // its screen's last picture
        aside = true;
        emit asideChanged();
        co_await RealSeconds(Way);
        Destroy();
    });
}

int FooterScreen::Tab() const
{
    // A tapped tab wins over the status, so it is lit before its screen has come. Status::None,
    // which the chat and the pet camera leave behind, gives -1: no tab.
    if (pressedTab >= 0) return pressedTab;
    return footerStatus == Status::Home ? HomeTab : footerStatus == Status::Story ? StoryTab : footerStatus == Status::Etc ? EtcTab : -1;
}

// In the order of Tabs: 2 new stories and 5 messages give {0, 2, 5, 0, 0}.
QVariantList FooterScreen::Badges() const { return {0, newStoriesCount, newMessagesCount, 0, 0}; }

// The next screen loads while the icon moves. The whole input waits meanwhile, so that a second tap cannot start another way.
void FooterScreen::Press(int tab)
{
    static constexpr double IconTime = .3, LongestWait = .7;
    pressedTab = tab;
    emit changed();
    lock = ScreenManager::Instance()->LockInput(objectName(), this);
    Start([this]() -> Task {
        const double begin = FrameLoop::Get().GameTime();
        // The icon gets its .3 s in any case: a screen that is there after .1 s frees the input at
        // .3, one after .5 at .5, and one that is late or never comes at .7.
        co_await Until([this, begin] {
            const double time = FrameLoop::Get().GameTime() - begin;
            return time >= LongestWait || (time >= IconTime && isThere);
        });
        lock.Release();
    });
    // Has to stand before Open, whose arrival sets it. The wait above does not look at it in its
    // first .3 s.
    isThere = false;
    Open(tab);
}

void FooterScreen::Open(int tab)
{
    // Kept for stay, since the cases below change footerStatus before it is known whether the way
    // is open.
    const Status before = footerStatus;
    QString address;
    DisplayOption option;
    switch (tab) {
    case HomeTab:
        if (before == Status::Home) return;
        footerStatus = Status::Home;
        address = ScreenAddress::MainScreenAddress;
        option = NewOption<HomeDisplayOption>(this);
        break;
    case StoryTab: {
        if (before == Status::Story) return;
        footerStatus = Status::Story;
        address = ScreenAddress::StoryAddress;
        auto story = NewOption<StoryDisplayOption>(this);
        story->Token = u"-1"_s;
        option = story;
        break;
    }
    case ChatTab: {
        footerStatus = Status::None;
        if (PlayerDataManager::Instance()->IsUnlockMultiBoyfriend()) {
            address = ScreenAddress::ChatSelectBoyScreenAddress;
            option = NewOption(this);
        } else {
            address = ScreenAddress::ChatScreenAddress;
            option = NewOption<ChatDisplayOption>(this);
        }
        break;
    }
    case PetCameraTab: {
        footerStatus = Status::None;
        address = ScreenAddress::PetCameraScreenAddress;
        auto camera = NewOption<PetCameraDisplayOption>();
        camera->showFromMain = true;
        camera->SampleSTR = u"from main"_s;
        camera->goFromScreen = u"home"_s;
        option = camera;
        break;
    }
    case EtcTab:
        if (before == Status::Etc) return;
        footerStatus = Status::Etc;
        address = ScreenAddress::EtcScreenAddress;
        option = NewOption<EtcDisplayOption>(this);
        break;
    default:
        return;
    }
    // Undoes the tap: if she was at home and the story does not open, the home tab is lit again.
    // The bar may have gone by then, hence the Ref.
    const auto stay = [self = Ref<FooterScreen>(this), before] {
        if (!self) return;
        self->footerStatus = before;
        self->pressedTab = -1;
        emit self->changed();
    };
    if (tab == PetCameraTab) ScreenManager::Instance()->AddLoadingIndicator(LoadingScreenType::Tips);
    const auto arrive = [self = Ref<FooterScreen>(this)](ScreenBase *) {
        if (self) self->isThere = true;
    };
    // A refusal at once and a failure on the way end alike. Running stay twice would do no harm,
    // as it only sets fixed values.
    if (!Doors::Go(address, option, arrive, stay)) stay();
}
} // namespace Drov

#include "moc_FooterScreen.cpp"
