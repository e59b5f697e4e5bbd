// Where each kind of mission is done.
#include "home/missions/MissionScreen.h"
#include "shell/dialogs/CommonWebViewDialogUI.h"
#include "shell/screens/Doors.h"

using namespace Qt::StringLiterals;

namespace Drov {
using Type = MissionScreen::MissionTransitionType;

// Looks the kind up by exact, case-sensitive match, and several kinds may share one way: "vuro",
// "stamp" and "itemuse" all end in the chat. A kind that the table lacks, the empty string
// included, falls back to the present box, so the caller gets a value that OnClickMission can
// handle. No key gives Type::Store.
Type MissionScreen::getTransitionType(const QString &missionType)
{
    // Built on the first call and only read afterwards. A new kind needs its entry here; without
    // one it opens the present box and no error tells of it.
    static const QHash<QString, Type> types{{u"vuro"_s, Type::Vuro},
                                            {u"stamp"_s, Type::Vuro},
                                            {u"itemuse"_s, Type::Vuro},
                                            {u"itembuy"_s, Type::StorePresent},
                                            {u"itembuypet"_s, Type::StorePetFood},
                                            {u"info"_s, Type::Notice},
                                            {u"boyfriend"_s, Type::BoyfriendInfo},
                                            {u"anniversary"_s, Type::MemoryAnniversary},
                                            {u"secret"_s, Type::MemorySecret},
                                            {u"trophy"_s, Type::MemoryTrophy},
                                            {u"messagealbum"_s, Type::MemoryMessage},
                                            {u"videoalbum"_s, Type::MemoryVideo},
                                            {u"stillalbum"_s, Type::MemoryPicture},
                                            {u"otheralbum"_s, Type::Album},
                                            {u"petcamera"_s, Type::PetCamera},
                                            {u"petitemuse"_s, Type::PetCamera},
                                            {u"twitter"_s, Type::Share},
                                            {u"mainstory"_s, Type::StoryMain},
                                            {u"substory"_s, Type::StorySub}};
    return types.value(missionType, Type::PresentBox);
}

// Takes a MissionTransitionType as a plain number, since it is invokable from QML. The numbers are
// the places in the enum, counted from 0: Vuro is 0, Notice 4, PresentBox 17, so a value inserted
// in the middle shifts all those after it. A number outside the enum matches no case, and nothing
// happens.
void MissionScreen::OnClickMission(int transitionType)
{
    // The store kinds differ only in the menu that is asked for, so they share this. The selection
    // has to be in the option before Go hands it over.
    const auto store = [this](StoreMenuSelection menu) {
        auto option = NewOption<StoreDisplayOptions>(this);
        option->ForceMenuSelection = menu;
        Doors::Go(ScreenAddress::StoreBoxScreenAddress, option);
    };
    const auto memory = [this](MemoryPanelType panel) {
        auto option = NewOption<TwoMemoryDisplayOption>(this);
        option->TransitionPanel = panel;
        Doors::Go(ScreenAddress::TwoMemoryScreenAddress, option);
    };
    const auto story = [this](Enums::StoryType type) {
        auto option = NewOption<StoryDisplayOption>(this);
        option->StartTab = type;
        Doors::Go(ScreenAddress::StoryAddress, option);
    };
    // There is no default, so a compiler that checks switches over enums can report a value that
    // was added without a way.
    switch (Type(transitionType)) {
    case Type::Vuro:
        Doors::Go(ScreenAddress::ChatScreenAddress, NewOption<ChatDisplayOption>(this));
        return;
    case Type::Store:
        return store(StoreMenuSelection::None);
    case Type::StorePresent:
        return store(StoreMenuSelection::PresentForBf);
    case Type::StorePetFood:
        return store(StoreMenuSelection::PetRelated);
    case Type::Notice:
        // Unlike the other cases, this one opens a dialog over the screen and does not leave it.
        // The task waits until the reference to the dialog tests empty, and only then asks for the
        // missions again; a request made at once would go out before the notices could be read.
        Start([this, news = Ref(WebViewDialogUtil::ShowNoticeDialog(this, CommonDialogParent))]() -> Task {
            co_await Until([news] { return !news; });
            co_await GetMissions(true); // she has read them
        });
        return;
    case Type::BoyfriendInfo:
        Doors::Go(ScreenAddress::BoyInfoScreenAddress, NewOption<BoyInfoDisplayOption>(this));
        return;
    case Type::MemoryAnniversary:
        return memory(MemoryPanelType::Anniversary);
    case Type::MemorySecret:
        return memory(MemoryPanelType::Secret);
    case Type::MemoryTrophy:
        return memory(MemoryPanelType::Trophy);
    case Type::MemoryMessage:
        return memory(MemoryPanelType::Message);
    case Type::MemoryVideo:
        return memory(MemoryPanelType::Video);
    case Type::MemoryPicture:
        return memory(MemoryPanelType::Picture);
    case Type::Album: {
        auto option = NewOption<AlbumDisplayOption>(this);
        option->ShowFromOtherScreen = false;
        Doors::Go(ScreenAddress::AlbumScreenAddress, option);
        return;
    }
    case Type::PetCamera: {
        auto option = NewOption<PetCameraDisplayOption>(this);
        option->showFromMain = true;
        option->SampleSTR = u"from main"_s;
        option->goFromScreen = u"home"_s;
        // The loading screen is put up first, so that it is already there when the change of
        // screen begins.
        ScreenManager::Instance()->AddLoadingIndicator(Enums::LoadingScreenType::Tips);
        Doors::Go(ScreenAddress::PetCameraScreenAddress, option);
        return;
    }
    case Type::Share: {
        auto option = NewOption<EtcDisplayOption>(this);
        option->ShouldShowRecommendAFriend = true;
        Doors::Go(ScreenAddress::EtcScreenAddress, option);
        return;
    }
    case Type::StoryMain:
        return story(Enums::StoryType::Main);
    case Type::StorySub:
        return story(Enums::StoryType::Sub);
    // Reached by OpenPresentBox too, and by the kinds that getTransitionType does not know. The
    // screen gets a plain option, with nothing to preselect.
    case Type::PresentBox:
        Doors::Go(ScreenAddress::PresentBoxScreenAddress, NewOption(this));
        return;
    }
}
} // namespace Drov
