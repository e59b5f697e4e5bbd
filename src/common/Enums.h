#pragma once
// Enumerations that many screens, managers and records share. Some numbers travel to the server and back,
// so every value is written out, gaps included.
#include <QMetaEnum>
#include <QtQml/qqmlregistration.h>

namespace Drov::Enums {
Q_NAMESPACE
Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
QML_NAMED_ELEMENT(Enums)

enum class LoadingScreenType { None = 0, FullScreen = 1, Icon = 2, Tips = 3 };
Q_ENUM_NS(LoadingScreenType)

enum class CommonDialogButtonEnums {
    OKButton = 0,
    CancelButton = 1,
    CloseButton = 2,
    TopXButton = 3,
    FreeLovePointsButton = 4,
    LovePointsButton = 5,
    ADSButton = 6,
    PetCameraDebugButton = 8
};
Q_ENUM_NS(CommonDialogButtonEnums)

enum class CommonDialogButtonType { Neutral = 0, Positive = 1 };
Q_ENUM_NS(CommonDialogButtonType)

enum class LoginStatus { None = 0, Success = 1, Failure = 2 };
Q_ENUM_NS(LoginStatus)

enum class SoundType { None = -1, BGM = 1, SoundFX = 2, Environment = 3, Voice = 4 };
Q_ENUM_NS(SoundType)

enum class ItemType { None = 0, OtherConsumable = 1, PetRelated = 2, PresentForBoyFriend = 3, Gift = 4, TodayWord = 5, IllBoy = 6 };
Q_ENUM_NS(ItemType)

enum class InGameMoney { None = -1, Ring = 1, Chain = 2, FreeLove = 3, PaidLove = 4 };
Q_ENUM_NS(InGameMoney)

// The names are also the texts that the server knows; see `Name`.
enum class PlaceKey { homeArea = 0, companyArea = 1 };
Q_ENUM_NS(PlaceKey)

enum class ImagePickerStatus { None = 0, Ok = 1, UserCancelled = 2, CannotAccess = 3, Error = 4 };
Q_ENUM_NS(ImagePickerStatus)

enum class SocialType { None = 0, Twitter = 1, Facebook = 2, Mail = 3, ShareSheet = 4 };
Q_ENUM_NS(SocialType)

enum class SocialShareResult { None = 0, AppNotSetup = 1, ShareScreenOpened = 2, Cancelled = 3, FallbackShareSheetOpened = 4 };
Q_ENUM_NS(SocialShareResult)

enum class FixMirelJunk { None = 0, NoOutline = 1, FXAA = 2 };
Q_ENUM_NS(FixMirelJunk)

enum class StoryType { Main = 0, Sub = 1, Gift = 2, Cross = 3, Yami = 4 };
Q_ENUM_NS(StoryType)

// The pages of the store.
enum class StoreMenuSelection {
    None = 0,
    PetRelated = 2,
    PresentForBf = 3,
    GiftPurchase = 5,
    PointExchange = 6,
    EncounterBoy = 7,
    TodayWord = 8,
    IllBoy = 9
};
Q_ENUM_NS(StoreMenuSelection)

// Values from 100 belong to Oru, from 200 to Ibe.
enum class TutorialStep {
    None = 0,
    Step1 = 1,
    Step2 = 2,
    Step3 = 3,
    PetCamera = 4,
    ApiLink = 5,
    ARCamera = 6,
    Vuro = 7,
    TodayWord = 8,
    IllBoy = 9,
    OruYamiMode = 10,
    IbeYamiMode = 11,
    OruStep1 = 100,
    OruStep2 = 101,
    OruStep3 = 102,
    OruYamiPrologue = 103,
    IbeStep1 = 200,
    IbeStep2 = 201,
    IbeStep3 = 202,
    IbeYamiPrologue = 203
};
Q_ENUM_NS(TutorialStep)

// The member's name as text.
template<class E> QString Name(E value) { return QString::fromLatin1(QMetaEnum::fromType<E>().valueToKey(int(value))); }
} // namespace Drov::Enums
