#pragma once
// How the features open each other: one option record per screen, handed to ScreenManager::ShowScreen with the screen's
// address, and the types of screens by name. A screen asks for exactly its own record; pictures are image sources.
#include "common/Enums.h"
#include "shell/screens/ScreenBase.h"

#include <QImage>
#include <QVector>
#include <optional>

namespace Drov {
struct TitleDisplayOption : ScreenBase::DisplayOptionBase {
    bool FirstRun = false;
};

struct HomeDisplayOption : ScreenBase::DisplayOptionBase {
    bool fromTutorialStep2 = false, fromTutorialStep3 = false;
    bool ShouldShowNotice = false;
};

struct FooterDisplayOption : ScreenBase::DisplayOptionBase {
    std::optional<int> newMessages, newStories; // none: the count stays
};

struct TutorialDisplayOption : ScreenBase::DisplayOptionBase {
    QString SampleSTR;
    Enums::TutorialStep Step = Enums::TutorialStep::None;
};

struct MissionDisplayOption : ScreenBase::DisplayOptionBase {};

struct EtcDisplayOption : ScreenBase::DisplayOptionBase {
    bool ShouldShowRecommendAFriend = false;
};

struct ChatDisplayOption : ScreenBase::DisplayOptionBase {
    QString SampleSTR; // "Present" opens the present drawer
    bool ShowFromStore = false;
    bool Tutorial = false;
};

struct ChatSelectBoyDisplayOption : ScreenBase::DisplayOptionBase {};

struct BoyInfoDisplayOption : ScreenBase::DisplayOptionBase {
    QString SampleSTR;
};

struct StoryInfo {
    StoryInfo(int chapter, int episode) : Chapter(chapter), Episode(episode) {}
    StoryInfo(Enums::StoryType type, int episode) : Type(type), Episode(episode) {}
    Enums::StoryType Type = Enums::StoryType::Main;
    int Chapter = 0, Episode = 0;
};

struct StoryDisplayOption : ScreenBase::DisplayOptionBase {
    QString Token; // from the store: the tab to open again
    Enums::StoryType StartTab = Enums::StoryType::Main;
    std::optional<StoryInfo> AutoStoryStart;
    std::optional<Enums::TutorialStep> TutorialStep;
    std::optional<int> FinishReadingId;
};

struct InStoryDisplayOption : ScreenBase::DisplayOptionBase {
    bool from_tutorial = false;
};

struct PetCameraDisplayOption : ScreenBase::DisplayOptionBase {
    QString SampleSTR;
    bool showFromMain = true;
    QString goFromScreen;
    bool debugMode = false, tutorial = false;
    QString storeNote;
};

enum class MemoryPanelType { Memory, Anniversary, Secret, Trophy, Detail, Message, Video, Picture, TodayWord, Theater };

struct TwoMemoryDisplayOption : ScreenBase::DisplayOptionBase {
    QString SampleSTR;
    MemoryPanelType TransitionPanel = MemoryPanelType::Memory;
};

struct ARCameraDisplayOption : ScreenBase::DisplayOptionBase {};

struct AlbumDisplayOption : ScreenBase::DisplayOptionBase {
    QString SampleSTR; // who opened it: "etc", "chat", "petcamera", "ARCamera"
    bool ShowFromOtherScreen = true;
    ScreenType CalledFromScreenPreviousScreen;
};

struct SnsShareDisplayOption : ScreenBase::DisplayOptionBase {
    QVector<QImage> Pictures;
    std::function<void()> OnShareCompleted;
};

using Enums::StoreMenuSelection;

struct StoreDisplayOptions : ScreenBase::DisplayOptionBase {
    StoreMenuSelection ForceMenuSelection = StoreMenuSelection::None;
    QString Note; // handed back when the store returns to its opener
};

struct PresentBoxDisplayOption : ScreenBase::DisplayOptionBase {};
struct AppConfigDisplayOption : ScreenBase::DisplayOptionBase {};
struct MyInfoDisplayOption : ScreenBase::DisplayOptionBase {};
struct ApiSettingDisplayOption : ScreenBase::DisplayOptionBase {};

namespace ScreenTypes {
inline const ScreenType Title("Drov::TitleScreenMain"), SelectBoyfriend("SelectBoyfriendScreenMain"), Home("Drov::HomeScreen"),
    Footer("Drov::FooterScreen"), Tutorial("TutorialScreen"), Mission("Drov::MissionScreen"), Etc("Drov::EtcScreenMain"),
    Chat("Drov::ChatScreenMain"), ChatSelectBoy("Drov::ChatSelectBoyScreen"), BoyInfo("Drov::BoyInfoScreenMain"),
    Story("Drov::StoryScreen"), InStory("Drov::InStoryScreen"), PetCamera("Drov::PetCameraScreenMain"),
    TwoMemory("Drov::TwoMemoryScreenMain"), ARCamera("Drov::ARCameraScreen"), Album("Drov::AlbumScreenMain"),
    SnsShare("Drov::SnsShareSubScreen"), RecommendAFriend("Drov::RecommendAFriend"), Store("Drov::StoreScreenMain"),
    PresentBox("Drov::PresentBoxScreenMain"), AppConfig("Drov::AppConfigScreen"), MyInfo("Drov::MyInfoScreenMain"),
    ApiSetting("Drov::ApiSettingScreen");
} // namespace ScreenTypes
} // namespace Drov
