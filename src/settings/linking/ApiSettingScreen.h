#pragma once
// What she lets him know of her days: a list of services, and for each one who of them may look.
#include "settings/linking/LinkedServices.h"
#include "shell/Destinations.h"

namespace Drov {
class ApiSettingScreen : public Drov::ScreenBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString title READ Title NOTIFY detailChanged)
    Q_PROPERTY(bool isDetail READ IsDetail NOTIFY detailChanged)
    Q_PROPERTY(bool weather READ IsWeather NOTIFY detailChanged)            // of the two whose states there are
    Q_PROPERTY(bool on READ IsOn NOTIFY linksChanged)                       // for any of them
    Q_PROPERTY(QVariantList boyfriends READ Boyfriends NOTIFY linksChanged) // id, name, on; none with only one
    Q_PROPERTY(QDateTime today READ Today CONSTANT)
public:
    using ApiType = LinkedServices::ApiType;

    struct TextHolder {
        static inline const TextByKey TitleText{u"11-3-1Title-text"};
        static inline const TextByKey CalendarText{u"11-3-1Calendar-text"}, WeatherText{u"11-3-1Weather-text"};
        static inline const TextByKey TutorialText{u"11-3-1Tutorial-text"};
        static inline const TextByKey CheckCalendarAPITurnOffText{u"11-3-1CheckCalendarAPITurnOff-text"};
    };

    using ScreenBase::ScreenBase;
    Task OnConnect(DisplayOption option) override;
    void OnShow() override;
    void OnAndroidBackButtonPressed() override;

    Q_INVOKABLE void ShowToDetail(int type);
    // She has moved a switch; without a boyfriend (0), the one for all. It stays where it was until the server has agreed.
    Q_INVOKABLE void ChangeToggle(bool isOn, int boyfriendId);
    Q_INVOKABLE void ReturnScreen();

    bool IsDetail() const { return nowDetailApiType != ApiType::NONE; }
    bool IsWeather() const { return nowDetailApiType == ApiType::WEATHER; }
    bool IsOn() const { return links->IsOnForAny(nowDetailApiType); }
    QString Title() const { return !IsDetail() ? TextHolder::TitleText : IsWeather() ? TextHolder::WeatherText : TextHolder::CalendarText; }
    QVariantList Boyfriends() const;
    static QDateTime Today();

signals:
    void detailChanged();
    void linksChanged();

private:
    static TaskOf<bool> AskForSignIn(Ref<ApiSettingScreen> screen);

    const std::shared_ptr<LinkedServices> links = std::make_shared<LinkedServices>(); // a change outlives the screen
    ApiType nowDetailApiType = ApiType::NONE;
};
} // namespace Drov
