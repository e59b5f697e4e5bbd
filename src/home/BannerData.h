#pragma once
// A banner of the home screen or of the Other menu: what it shows, and where a tap on it leads.
#include "records/definitions/Item.h"
#ifndef Q_MOC_RUN
#include <functional>
#include <optional>

class Live;

namespace Drov {
struct BannerData {
    enum class ImageType { Web, SaveData, Addressable };
    enum class TouchActionType { None, OpenWebView, OpenBrowser, TransitionScreen };

    QString imageType, imageAddress, action, actionParam;
    RECORD_FIELDS(imageType, imageAddress, action, actionParam)

    static BannerData Of(const Api::DefinitionCampaign &campaign);
    // By name or number; none for anything else, which then shows nothing and does nothing.
    std::optional<ImageType> ImageSourceType() const;
    std::optional<TouchActionType> ActionType() const;
};

struct BannerDataList {
    Array<BannerData> items;
    RECORD_FIELDS(items)
};

namespace Banners {
Array<BannerData> ReadTable(const QByteArray &json);
// The name under which a picture from the web is kept; empty when its address does not name a picture file.
QString CacheName(const QString &address);
QString AssetUrl(const QString &name); // of "2DBannerImages", without its ending
void OpenPage(const QString &address, const QString &closeText);
// In the browser, once the tap has been seen. Nothing opens when `owner` is gone by then.
void OpenBrowser(Live *owner, const QString &key, const QString &address);
} // namespace Banners
} // namespace Drov
#endif
