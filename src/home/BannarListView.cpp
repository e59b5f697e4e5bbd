/*
 * Fills the home's row of banners and lets it turn and be touched. Init takes pictures from the
 * cache, the assets or the net, builds a new list aside and swaps it in whole once the downloads
 * are done. Panels hands the pictures to the view, OnUpdate asks for the next one when the timer
 * runs out, and onClickBanner finds the row behind a panel and does what it asks.
 */
#include "home/BannarListView.h"

#include "common/GlobalVariables.h"
#include "engine/core/FrameLoop.h"
#include "engine/net/Http.h"
#include "engine/storage/SaveStore.h"
#include "home/HomeScreen.h"
#include "shell/assets/MemoryPictures.h"
#include "shell/screens/Doors.h"
#include "shell/sound/SoundUtil.h"

#include <QBuffer>
#include <QQmlEngine>

using namespace Qt::StringLiterals;

namespace Drov {
using ImageType = BannerData::ImageType;
using TouchActionType = BannerData::TouchActionType;

Task BannarListView::Init(std::vector<BannerData> rows)
{
    auto &store = SaveStore::Get();
    // Begins with the cached banner pictures there are; those that a row still takes are struck
    // off, and the rest is deleted at the end.
    QStringList unused = store.Files(GlobalVariables::BannerImageCachePrefix);
    std::vector<Banner> loaded;
    // All at once: the home waits for them, and a picture server that is away must cost it one time limit, not one each.
    struct Wanted {
        // An index and not a pointer, since `loaded` still grows and may move its rows.
        size_t row;
        QString cacheName;
        std::shared_ptr<HttpCall> call;
    };
    std::vector<Wanted> downloads;
    for (const BannerData &row : rows) {
        QString picture;
        const auto type = row.ImageSourceType();
        const QString cacheName = Banners::CacheName(row.imageAddress);
        if (type == ImageType::SaveData && !cacheName.isEmpty() && store.HasFile(cacheName)) {
            unused.removeOne(cacheName);
            const QByteArray kept = store.LoadFile(cacheName);
            if (!QImage::fromData(kept).isNull()) picture = MemoryPictures::Url(qmlEngine(this), kept); // else it is fetched again
        }
        if (picture.isEmpty() && (type == ImageType::SaveData || type == ImageType::Web)) {
            // The row is added further down, so the present size is the index it will get.
            downloads.push_back({loaded.size(), cacheName, HttpCall::Send({.Url = row.imageAddress, .StallLimit = 5})});
        } else if (type == ImageType::Addressable) {
            picture = Banners::AssetUrl(row.imageAddress);
        }
        loaded.push_back({row, picture});
    }
    for (const Wanted &wanted : downloads) {
        co_await Until([call = wanted.call] { return call->IsDone(); });
        // A failed download leaves the picture empty, but the banner stays in the list.
        loaded[wanted.row].picture = Keep(*wanted.call, wanted.cacheName);
    }
    for (const QString &file : unused) store.DeleteFile(file);
    dataList = std::move(loaded);
    feedTimer = 0;
    emit panelsChanged();
}

QString BannarListView::Keep(const HttpCall &call, const QString &cacheName)
{
    if (call.State() != HttpCall::Done) return {};
    const QString picture = MemoryPictures::Url(qmlEngine(this), call.Body());
    if (picture.isEmpty() || cacheName.isEmpty()) return picture;
    QBuffer file;
    file.open(QIODevice::WriteOnly);
    const bool png = cacheName.endsWith(u".png"_s, Qt::CaseInsensitive);
    // Encoded anew by the ending of the cache name, JPG at quality 75. Bytes that are no image
    // give a null image, which does not save, so no file is written.
    if (QImage::fromData(call.Body()).save(&file, png ? "PNG" : "JPG", png ? -1 : 75)) SaveStore::Get().SaveFile(cacheName, file.data());
    return picture;
}

QVariantList BannarListView::Panels() const
{
    QVariantList panels;
    // Two banners are given twice, as A B A B. onClickBanner undoes this with its remainder: panel
    // 3 is 3 % 2 = 1, so B.
    for (int turn = dataList.size() == 2 ? 2 : 1; turn > 0; --turn)
        for (const Banner &banner : dataList) panels << banner.picture;
    return panels;
}

void BannarListView::OnUpdate()
{
    if (dataList.size() == 1) return;
    // A press sets the timer back, so a full interval follows after she lets go.
    feedTimer = pressed ? 0 : feedTimer + FrameLoop::Get().DeltaTime();
    if (feedTimer < AUTO_FEEDING_TIME) return;
    feedTimer = 0;
    if (!dataList.empty()) emit goToNextBannar();
}

static StoreMenuSelection StoreMenu(const QString &name)
{
    static const QHash<QString, StoreMenuSelection> menus{
        {u"PetRelated"_s, StoreMenuSelection::PetRelated},
        {u"PresentForBf"_s, StoreMenuSelection::PresentForBf},
        {u"GiftPurchase"_s, StoreMenuSelection::GiftPurchase},
        {u"PointExchange"_s, StoreMenuSelection::PointExchange},
        {u"EncounterBoy"_s, StoreMenuSelection::EncounterBoy},
        {u"TodayWord"_s, StoreMenuSelection::TodayWord},
        {u"IllBoy"_s, StoreMenuSelection::IllBoy},
    };
    // The menu may be given as its number or its name; what fits neither becomes None.
    for (const auto menu : menus)
        if (name == QString::number(int(menu))) return menu;
    return menus.value(name, StoreMenuSelection::None);
}

void BannarListView::onClickBanner(int panel)
{
    if (dataList.empty() || panel < 0) return;
    const BannerData &row = dataList[size_t(panel) % dataList.size()].data;
    switch (row.ActionType().value_or(TouchActionType::None)) {
    case TouchActionType::TransitionScreen: {
        SoundUtil::PlaySe(SoundUtil::SeType::Select);
        const QStringList way = row.actionParam.split(u':');
        // "store:IllBoy" opens that menu, and "store" alone gives None. There is a first part even
        // for an empty text, as splitting one still yields one piece.
        if (way.first() != u"store"_s) return;
        auto option = NewOption<StoreDisplayOptions>(HomeScreen::Instance());
        option->ForceMenuSelection = StoreMenu(way.value(1));
        Doors::Go(ScreenAddress::StoreBoxScreenAddress, option);
        return;
    }
    case TouchActionType::OpenBrowser:
        return Banners::OpenBrowser(this, objectName(), row.actionParam);
    case TouchActionType::OpenWebView:
        return Banners::OpenPage(row.actionParam, HomeScreen::TextHolder::CloseText);
    case TouchActionType::None:
        return;
    }
}
} // namespace Drov

#include "moc_BannarListView.cpp"
