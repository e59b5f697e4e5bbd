#include "store/screen/StoreGiftOfferDialog.h"

#include "common/TextByKey.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/GiftRates.h"
#include "masterdata/rules/StoreRules.h"
#include "net/PlayerDataManager.h"
#include "shell/sound/SoundUtil.h"

using namespace Qt::StringLiterals;

namespace Drov {
QString StoreGiftOfferDialog::Title()
{
    static const TextByKey text{u"11-2-3OfferRate-text", u"提供割合"};
    return text;
}
QString StoreGiftOfferDialog::Note()
{
    static const TextByKey text{u"11-2-3OfferRateNote-text"};
    return text;
}
QString StoreGiftOfferDialog::CloseText()
{
    static const TextByKey text{u"Common-CLOSE-text", u"閉じる"};
    return text;
}

// Whole numbers stay whole, others show what they have.
static QString Percent(double rate) { return rate > 0 ? QString::number(std::round(rate * 100) / 100) + u'%' : u"－"_s; }

void StoreGiftOfferDialog::Show(DisplayOption option)
{
    const auto sheet = GiftRates::Of(MasterDataDeserializer::Instance(), PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId);
    draws.clear();
    rarities.clear();
    for (const auto &column : sheet.columns) {
        QStringList icons, rates;
        for (const int gift : column.gifts) icons << u"2DStoreMerchandiseIcons/"_s + StoreRules::GiftIcon(gift);
        for (const double rate : column.rates) rates << Percent(rate);
        const QString which = !column.to                 ? QString()
                              : column.from == column.to ? u"%1個め"_s.arg(column.to)
                                                         : u"%1〜%2個め"_s.arg(column.from).arg(column.to);
        draws << QVariantMap{{u"icons"_s, icons}, {u"rates"_s, rates}, {u"which"_s, which}};
    }
    for (const auto &rarity : sheet.rarities) {
        QVariantList things;
        for (const auto &thing : rarity.things) things << QVariantMap{{u"name"_s, thing.name}, {u"rate"_s, Percent(thing.rate)}};
        rarities << QVariantMap{{u"number"_s, rarity.rarity}, {u"title"_s, rarity.title}, {u"things"_s, things}};
    }
    UIBase::Show(option, true);
    emit shown();
}

void StoreGiftOfferDialog::OnAndroidBackButtonPressed()
{
    SoundUtil::PlaySe(SoundUtil::SeType::Cancel);
    Close();
}
} // namespace Drov

#include "moc_StoreGiftOfferDialog.cpp"
