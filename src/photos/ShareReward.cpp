#include "photos/ShareReward.h"

#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/ItemRules.h"
#include "shell/assets/SpriteLoader.h"
#include "shell/reports/AppsFlyerManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
ShareReward ShareReward::Of(const Array<Api::DefinitionPresentbox> &presents, const QString &line)
{
    ShareReward reward;
    QStringList lines;
    for (const auto &present : presents) {
        const auto first = ItemRules::FirstLine(MasterDataDeserializer::Instance(), present.mst_reward_id);
        if (!first) {
            reward.Complete = false;
            continue;
        }
        // The number first: an item's name is taken as it stands.
        lines << QString(line).replace(u"<amount>"_s, QString::number(first->detail->number)).replace(u"<item>"_s, first->item->item_name);
        reward.Told.Pictures.push_back({SpriteLoader::GetItemSprite(first->item).Id(), SpriteLoader::GetItemPlateSprite(first->item).Id()});
    }
    reward.Told.Text = lines.join(u'\n').trimmed();
    return reward;
}

void ShareReward::Report(const QString &what)
{
    if (auto *reports = AppsFlyerManager::Instance()) reports->SendShareEvent(u"sharesheet"_s, what);
}
} // namespace Drov
