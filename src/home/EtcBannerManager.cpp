#include "home/EtcBannerManager.h"

#include "common/GlobalVariables.h"
#include "home/EtcScreenMain.h"
#include "net/SaveRecord.h"
#include "shell/assets/AASManager.h"
#include "shell/assets/MemoryPictures.h"

#include <QQmlEngine>

using namespace Qt::StringLiterals;

namespace Drov {
void EtcBannerManager::Init()
{
    pictures.clear();
    pages.clear();
    addresses.clear();
    const auto campaigns = LoadRecord<Array<Api::DefinitionCampaign>>(GlobalVariables::CampaignBannerDataSaveKey);
    for (const auto &campaign : campaigns.value_or(Array<Api::DefinitionCampaign>())) {
        const QString kept = Banners::CacheName(campaign.img_url);
        const QString picture = kept.isEmpty() ? QString() : MemoryPictures::Url(qmlEngine(this), SaveStore::Get().LoadFile(kept));
        if (picture.isEmpty()) continue; // nothing to tap without its picture
        pictures << picture;
        pages << campaign.link_url;
    }
    const TextAsset table = AtlasManagement::AASManager::Instance()->LoadAsset<TextAsset>(u"BannerData"_s, u"Etc.json"_s);
    for (const BannerData &row : Banners::ReadTable(table.Bytes())) {
        pictures << Banners::AssetUrl(row.imageAddress);
        addresses << row.actionParam;
    }
    emit changed();
}

void EtcBannerManager::press(int banner)
{
    if (banner < pages.size())
        Banners::OpenPage(pages.value(banner), EtcScreenMain::TextHolder::CloseText);
    else
        Banners::OpenBrowser(this, u"EtcBanner%1"_s.arg(banner), addresses.value(banner - pages.size()));
}
} // namespace Drov

#include "moc_EtcBannerManager.cpp"
