#pragma once
// How the features open each other: one option record per screen, handed to ScreenManager::ShowScreen with the screen's
// address. A screen asks for exactly its own record; one without a record needs nothing. Pictures are image sources.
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

struct EtcDisplayOption : ScreenBase::DisplayOptionBase {
    bool ShouldShowRecommendAFriend = false;
};

struct ChatDisplayOption : ScreenBase::DisplayOptionBase {
    QString SampleSTR; // "Present" opens the present drawer
    bool ShowFromStore = false;
    bool Tutorial = false;
};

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
} // namespace Drov
