/*
 * Makes toasts ready to draw from what MissionRules finds in a reply. Kind, priority and text are
 * taken over as they are; icon and title are looked up by kind.
 */
#include "shell/toasts/ToastContext.h"

#include "common/Etc.h"
#include "masterdata/MasterDataDeserializer.h"

using namespace Qt::StringLiterals;

namespace Drov {
ToastContext::ToastContext(const MissionRules::Toast &toast) : Category(toast.kind), SortPriority(toast.priority), MainText(toast.text)
{
    static constexpr std::pair<const char *, const char *> looks[] = {
        {"UI/toast_icon_birthday", "ToastCategoryAnniversaryTitle-text"},
        {"UI/toast_icon_memory", "ToastCategorySecretTitle-text"},
        {"UI/toast_icon_trophy", "ToastCategoryTrophyTitle-text"},
        {"2DStoreMerchandiseIcons/reward_%1", "ToastCategoryMissionTitle-text"}};
    // The kind is the index, so the rows must keep the order of the ToastKind values, and a new
    // kind needs a row.
    const auto &[icon, titleKey] = looks[int(Category)];
    const bool mission = Category == ToastCategory::Mission;
    // Only the mission icon has a place for a number, filled to three digits: reward 7 becomes
    // reward_007.
    IconSprite = Sprite(mission ? QString::fromLatin1(icon).arg(toast.rewardId, 3, 10, QChar(u'0')) : QString::fromLatin1(icon));
    TitleText = Etc::FillTextByKey(QString::fromLatin1(titleKey));
}

std::vector<ToastContext> ToastContext::All(const Api::MissionToastResponseData &reply)
{
    std::vector<ToastContext> all;
    for (const auto &toast : MissionRules::Toasts(MasterDataDeserializer::Instance(), reply)) all.emplace_back(toast);
    return all;
}
} // namespace Drov
