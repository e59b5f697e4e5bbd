#include "shell/reports/AppsFlyerManager.h"

#include "common/GlobalVariables.h"
#include "engine/services/Device.h"

#include <QCoreApplication>

using namespace Qt::StringLiterals;

namespace Drov {
void AppsFlyerManager::Init()
{
    if (!GlobalVariables::SendAppsFlyerEvent) return;
    auto &service = *Device::Get().Attribution;
    const bool debug = service.Debug = GlobalVariables::ShowDebugTools;
    const auto logged = [&service, debug](const char *handler) -> std::function<void(int)> {
        if (!debug) return {};
        return [&service, tag = u"<AppsFlyerManager>"_s + QLatin1StringView(handler)](int status) {
            service.Log(tag, u" status code "_s + QString::number(status));
        };
    };
    service.OnRequestResponse = logged("OnRequestResponse");
    service.OnInAppResponse = logged("OnInAppResponse");
    const bool isRelease = QCoreApplication::applicationName() == GlobalVariables::HalvernBundleId;
    const bool toRelease = isRelease || GlobalVariables::DebugSendAllAppFlyerEventToHalvernAccount;
    service.Start(DeveloperKey,
                  u"id"_s + (toRelease ? GlobalVariables::HalvernIosApplicationId : GlobalVariables::TessamirIosApplicationId));
}

void AppsFlyerManager::Send(const QString &event, const QMap<QString, QString> &values)
{
    if (GlobalVariables::SendAppsFlyerEvent) Device::Get().Attribution->Send(event, values);
}

void AppsFlyerManager::SendLoginEvent() { Send(u"af_login"_s); }

void AppsFlyerManager::SendShareEvent(const QString &platform, const QString &description)
{
    Send(u"af_share"_s, {{u"platform"_s, platform}, {u"af_description"_s, description}});
}

void AppsFlyerManager::SendShareEvent(Enums::SocialType platform, const QString &description)
{
    static const QHash<Enums::SocialType, QString> names{{Enums::SocialType::Twitter, u"Twitter"_s},
                                                         {Enums::SocialType::Facebook, u"Facebook"_s},
                                                         {Enums::SocialType::Mail, u"Mail"_s},
                                                         {Enums::SocialType::ShareSheet, u"ShareSheet"_s}};
    SendShareEvent(names.value(platform, u"None"_s), description);
}

void AppsFlyerManager::SendTutorialEvents(const QString &name, int id, bool success)
{
    Send(name, {{u"af_tutorial_content"_s, name},
                {u"af_tutorial_id"_s, QString::number(id)},
                {u"af_success"_s, success ? u"True"_s : u"False"_s}});
}
} // namespace Drov
