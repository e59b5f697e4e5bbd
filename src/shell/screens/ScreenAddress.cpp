#include "shell/screens/ScreenAddress.h"

#include "engine/core/Templates.h"

#include <QHash>

using namespace Qt::StringLiterals;

namespace Drov {
static QString Content(const char *templateName) { return u"screens/%1.screen"_s.arg(QLatin1StringView(templateName)); }

// Every field with its value, once: the fields below and the search by name both come from here.
#define SCREEN_ADDRESSES(ROW)                                                                                                              \
    ROW(ShopScreenAddress, Content("ShopScreen"))                                                                                          \
    ROW(TestScreen1Address, Content("TestScreen1"))                                                                                        \
    ROW(DebugAudioPlayer, Content("DebugAudioPlayer"))                                                                                     \
    ROW(TestFooterAddress, Content("TestFooter"))                                                                                          \
    ROW(TestScreen3Address, Content("TestScreen3"))                                                                                        \
    ROW(TitleScreenName, u"TitleScreen"_s)                                                                                                 \
    ROW(SelectABoyFriendScreenAddress, u"SelectABoyfriendScreen"_s)                                                                        \
    ROW(MainScreenAddress, Content("CanvasMainHome"))                                                                                      \
    ROW(FooterAddress, Content("CanvasFooter"))                                                                                            \
    ROW(StoryAddress, Content("CanvasStory"))                                                                                              \
    ROW(InStoryScreenAddress, Content("InStoryScreen"))                                                                                    \
    ROW(PresentBoxScreenAddress, Content("PresentBoxScreen"))                                                                              \
    ROW(StoreBoxScreenAddress, Content("StoreBoxScreen"))                                                                                  \
    ROW(MissionScreenAddress, Content("MissionScreen"))                                                                                    \
    ROW(PetCameraScreenAddress, Content("PetCameraScreen"))                                                                                \
    ROW(AlbumScreenAddress, Content("AlbumScreen"))                                                                                        \
    ROW(ChatScreenAddress, Content("ChatScreen"))                                                                                          \
    ROW(ChatSelectBoyScreenAddress, Content("ChatSelectBoyScreen"))                                                                        \
    ROW(MyInfoScreenAddress, Content("MyInfoScreenMain"))                                                                                  \
    ROW(BoyInfoScreenAddress, Content("BoyInfoScreenMain"))                                                                                \
    ROW(TwoMemoryScreenAddress, Content("TwoMemoryScreenMain"))                                                                            \
    ROW(TutorialScreenAddress, Content("TutorialScreen"))                                                                                  \
    ROW(ARCameraScreenAddress, Content("ARCameraScreenMain"))                                                                              \
    ROW(EtcScreenAddress, Content("etcScreen"))                                                                                            \
    ROW(AppConfigScreenAddress, Content("AppConfigScreen"))                                                                                \
    ROW(RecommendAFriend, Content("RecommendAFriend"))                                                                                     \
    ROW(SnsShareScreen, Content("SnsShareScreen"))                                                                                         \
    ROW(ApiSettingScreenAddress, Content("ApiSettingScreen"))                                                                              \
    ROW(ToastAddress, Content("Toast"))                                                                                                    \
    ROW(CommonDialogType1Name, u"CommonDialogType1"_s)                                                                                     \
    ROW(CommonDialogBlockInputName, u"CommonDialogBlockInput"_s)                                                                           \
    ROW(CommonWebViewDialogName, u"WebViewDialog"_s)                                                                                       \
    ROW(TrophyGetDialgName, u"TrophyDialog"_s)                                                                                             \
    ROW(PetCameraDialogName, u"PetCameraDialog"_s)                                                                                         \
    ROW(CommonPickerDialog, u"CommonPickerDialog"_s)                                                                                       \
    ROW(TutorialTipsBoyfriendDialog, u"TutorialTipsDialog"_s)                                                                              \
    ROW(TutorialTipsDialog, u"TutorialTipsDialog_common"_s)

#define DEFINE(field, value) const QString ScreenAddress::field = value;
SCREEN_ADDRESSES(DEFINE)
#undef DEFINE

QString ScreenAddress::FieldValue(const QString &fieldName)
{
#define ENTRY(field, value) {u"" #field ""_s, field},
    static const QHash<QString, QString> fields{SCREEN_ADDRESSES(ENTRY)};
#undef ENTRY
    return fields.value(fieldName);
}

QString ScreenAddress::TemplateName(const QString &address) { return address.section(u'/', -1).section(u'.', 0, 0); }

// Templates that are not named after their class.
void ScreenAddress::Register(Templates &templates)
{
    static constexpr std::pair<const char *, const char *> files[] = {
        {"TestFooter", "TestFooterMain"},
        {"TestScreen1", "AppManager"},
        {"TestScreen3", "Example"},
        {"TitleScreen", "TitleScreenMain"},
        {"SelectABoyfriendScreen", "SelectBoyfriendScreenMain"},
        {"CanvasMainHome", "HomeScreen"},
        {"CanvasFooter", "FooterScreen"},
        {"CanvasStory", "StoryScreen"},
        {"PresentBoxScreen", "PresentBoxScreenMain"},
        {"StoreBoxScreen", "StoreScreenMain"},
        {"PetCameraScreen", "PetCameraScreenMain"},
        {"AlbumScreen", "AlbumScreenMain"},
        {"ChatScreen", "ChatScreenMain"},
        {"ARCameraScreenMain", "ARCameraScreen"},
        {"etcScreen", "EtcScreenMain"},
        {"SnsShareScreen", "SnsShareSubScreen"},
        {"CommonDialogType1", "CommonDialogUIType1"},
        {"WebViewDialog", "CommonWebViewDialogUI"},
        {"CommonPickerDialog", "PickerDialogUI"},
        {"TutorialTipsDialog_common", "TutorialTipsDialog"},
        {"kast_BG", "RoomScreenLoadManager"},
        {"pellor_BG", "PellorRoomScreenLoadManager"},
        {"motion_all_debug_asset", "TimelineTimeController"},
    };
    for (const auto &[name, file] : files)
        if (!templates.Has(QLatin1StringView(name)) && templates.Has(QLatin1StringView(file)))
            templates.Alias(QLatin1StringView(name), QLatin1StringView(file));
}
} // namespace Drov
