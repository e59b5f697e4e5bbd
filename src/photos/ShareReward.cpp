/*
 * Turns a list of presents into the text and pictures that announce them, and reports shares to
 * the attribution service.
 */
#include "photos/ShareReward.h"

#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/ItemRules.h"
#include "shell/assets/SpriteLoader.h"
#include "shell/reports/AppsFlyerManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
ShareReward ShareReward::Of(const Array<Api::DefinitionPresentbox> &presents, const QString &text)
{
    const auto &master = MasterDataDeserializer::Instance();
    ShareReward reward;
    std::vector<int> bundles;
    for (const auto &present : presents) {
        bundles.push_back(present.mst_reward_id);
        // One present without lines makes Complete false for good, yet its bundle is still passed
        // on to the sum.
        reward.Complete &= !ItemRules::Lines(master, present.mst_reward_id).empty();
    }
    QStringList lines;
    for (const auto &count : ItemRules::Sum(master, bundles)) {
        lines << count.Text();
        reward.Told.Pictures.push_back({SpriteLoader::GetItemSprite(count.item).Id(), SpriteLoader::GetItemPlateSprite(count.item).Id()});
    }
    // Items A and B replace <items> with two lines. Without items the text stays empty, meaning
    // there is nothing to tell.
    if (!lines.isEmpty()) reward.Told.Text = QString(text).replace(u"<items>"_s, lines.join(u'\n'));
    return reward;
}

void ShareReward::Report(const QString &what)
{
    if (auto *reports = AppsFlyerManager::Instance()) reports->SendShareEvent(u"sharesheet"_s, what);
}
} // namespace Drov
