#pragma once
// The names by which screens, the footer, the toast banner and the shared dialogs are found.
#include <QString>

class Templates;

namespace Drov {
struct ScreenAddress {
    // Screens and the like, by address.
    static const QString ShopScreenAddress, TestScreen1Address, DebugAudioPlayer, TestFooterAddress, TestScreen3Address;
    // Screens that are there before any content.
    static const QString TitleScreenName, SelectABoyFriendScreenAddress;
    static const QString MainScreenAddress, FooterAddress, StoryAddress, InStoryScreenAddress, PresentBoxScreenAddress,
        StoreBoxScreenAddress, MissionScreenAddress, PetCameraScreenAddress, AlbumScreenAddress, ChatScreenAddress,
        ChatSelectBoyScreenAddress, MyInfoScreenAddress, BoyInfoScreenAddress, TwoMemoryScreenAddress, TutorialScreenAddress,
        ARCameraScreenAddress, EtcScreenAddress, AppConfigScreenAddress, RecommendAFriend, SnsShareScreen, ApiSettingScreenAddress,
        ToastAddress;
    // Shared dialogs, by the names of their templates.
    static const QString CommonDialogType1Name, CommonDialogBlockInputName, CommonWebViewDialogName, TrophyGetDialgName,
        PetCameraDialogName, CommonPickerDialog, TutorialTipsBoyfriendDialog, TutorialTipsDialog;

    // The value of the field with this name; null when there is none.
    static QString FieldValue(const QString &fieldName);
    // "screens/CanvasMainHome.screen" -> "CanvasMainHome", the name that the music table knows.
    static QString TemplateName(const QString &address);
    // Leads each template name to the file of its class.
    static void Register(Templates &templates);
};
} // namespace Drov
