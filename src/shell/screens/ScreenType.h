#pragma once
// Tells screens and dialogs apart by their exact class, also for code that cannot include that class.
#include <QByteArray>
#include <QObject>

namespace Drov {
class ScreenType {
public:
    ScreenType() = default; // no type
    explicit ScreenType(const char *className) : name(className) {}
    template<class T> static ScreenType Of() { return ScreenType(T::staticMetaObject.className()); }
    // Objects made from a template have a class of their own, derived from the written one.
    static ScreenType Of(const QObject *object)
    {
        if (!object) return {};
        const QMetaObject *type = object->metaObject();
        while (type->superClass() && QByteArray(type->className()).contains("_QML")) type = type->superClass();
        return ScreenType(type->className());
    }
    explicit operator bool() const { return !name.isEmpty(); }
    friend bool operator==(const ScreenType &, const ScreenType &) = default;
    const QByteArray &Name() const { return name; }

private:
    QByteArray name;
};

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
