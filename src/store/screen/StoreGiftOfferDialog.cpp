/*
 * Turns the gift rates of the chosen boyfriend into two lists that the dialog's page can show: the
 * draws with their icons and rates, and the rarities with their things. Show builds both from the
 * master data each time, opens the dialog and then emits shown, the signal on which both
 * properties are read again.
 */
#include "store/screen/StoreGiftOfferDialog.h"

#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/GiftRates.h"
#include "masterdata/rules/StoreRules.h"
#include "net/PlayerDataManager.h"
#include "shell/sound/SoundUtil.h"

using namespace Qt::StringLiterals;

namespace Drov {
// Whole numbers stay whole, others show what they have.
static QString Percent(double rate) { return rate > 0 ? QString::number(std::round(rate * 100) / 100) + u'%' : u"－"_s; }

void StoreGiftOfferDialog::Show(DisplayOption option)
{
    const auto sheet = GiftRates::Of(MasterDataDeserializer::Instance(), PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId);
    // The dialog may be shown more than once, and the lists are appended to.
    draws.clear();
    rarities.clear();
    for (const auto &column : sheet.columns) {
        QStringList icons, rates;
        for (const int gift : column.gifts) icons << u"2DStoreMerchandiseIcons/"_s + StoreRules::GiftIcon(gift);
        for (const double rate : column.rates) rates << Percent(rate);
        // An upper end of 0 gives no words. Draws 1 to 9 take the text for a range, with 1 for {0}
        // and 9 for {1}; 10 to 10 takes the text for a single draw.
        const QString words = !column.to ? u""_s : column.from == column.to ? TextHolder::DrawText : TextHolder::DrawsText;
        const QString which = QString(words).replace(u"{0}"_s, QString::number(column.from)).replace(u"{1}"_s, QString::number(column.to));
        draws << QVariantMap{{u"icons"_s, icons}, {u"rates"_s, rates}, {u"which"_s, which}};
    }
    for (const auto &rarity : sheet.rarities) {
        QVariantList things;
        for (const auto &thing : rarity.things) things << QVariantMap{{u"name"_s, thing.name}, {u"rate"_s, Percent(thing.rate)}};
        rarities << QVariantMap{{u"number"_s, rarity.rarity}, {u"title"_s, rarity.title}, {u"things"_s, things}};
    }
    // Both lists must be complete before the signal goes out.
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
