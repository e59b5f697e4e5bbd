#include "home/BannerData.h"

#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "records/Codec.h"
#include "shell/assets/AASManager.h"
#include "shell/dialogs/CommonWebViewDialogUI.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundUtil.h"

#include <QUrl>

using namespace Qt::StringLiterals;

namespace Drov {
template<class E> static std::optional<E> Member(const QString &text, std::initializer_list<const char *> names)
{
    int number = 0;
    for (const char *name : names) {
        if (text == QLatin1StringView(name) || text == QString::number(number)) return E(number);
        ++number;
    }
    return {};
}

BannerData BannerData::Of(const Api::DefinitionCampaign &campaign)
{
    return {u"SaveData"_s, campaign.img_url, u"OpenWebView"_s, campaign.link_url};
}

std::optional<BannerData::ImageType> BannerData::ImageSourceType() const
{
    return Member<ImageType>(imageType, {"Web", "SaveData", "Addressable"});
}

std::optional<BannerData::TouchActionType> BannerData::ActionType() const
{
    return Member<TouchActionType>(action, {"None", "OpenWebView", "OpenBrowser", "TransitionScreen"});
}

namespace Banners {
Array<BannerData> ReadTable(const QByteArray &json)
{
    BannerDataList list;
    QString error;
    if (!json.isEmpty() && !FromJson(json, list, &error)) qWarning("Banner table: %s", qPrintable(error));
    return list.items;
}

QString CacheName(const QString &address)
{
    const QString file = QUrl(address).fileName();
    for (const QStringView ending : {u".png", u".jpg", u".jpeg"})
        if (file.size() > ending.size() && file.endsWith(ending, Qt::CaseInsensitive))
            return GlobalVariables::BannerImageCachePrefix + file;
    return {};
}

QString AssetUrl(const QString &name)
{
    return AtlasManagement::AASManager::Instance()->LoadAsset<Sprite>(u"2DBannerImages"_s, name + u".png"_s).Url();
}

void OpenPage(const QString &address, const QString &closeText)
{
    SoundUtil::PlaySe(SoundUtil::SeType::Popup);
    auto option = NewOption<CommonWebViewDialogUI::NoticeWebViewDialogDisplayOption>();
    option->WebViewURL = address;
    option->ShowTopCloseButton = false;
    option->CloseButtonTextStr = closeText;
    option->AutoPlaySe = option->AllowAndroidBackButton = option->DestroyAfterClosed = true;
    ScreenManager::Instance()->CreateCommonDialog(ScreenAddress::CommonWebViewDialogName, option);
}

void OpenBrowser(Live *owner, const QString &key, const QString &address)
{
    SoundUtil::PlaySe(SoundUtil::SeType::Popup);
    owner->Start([lock = ScreenManager::Instance()->LockInput(key, owner), address]() mutable -> Task {
        co_await Seconds(.15);
        lock.Release();
        Etc::OpenAddress(address);
    });
}
} // namespace Banners
} // namespace Drov
