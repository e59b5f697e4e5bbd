#pragma once
// What one toast tells.
#include "engine/assets/Sprite.h"
#include "masterdata/rules/MissionRules.h"

namespace Drov {
using ToastCategory = MissionRules::ToastKind;

struct ToastContext {
    explicit ToastContext(const MissionRules::Toast &toast);
    // All that is new in a reply. What nobody knows is left out.
    static std::vector<ToastContext> All(const Api::MissionToastResponseData &reply);

    QString Mark() const { return QStringLiteral("toast ") + TitleText + u' ' + MainText; } // tells it from the others of its day

    ToastCategory Category;
    int SortPriority;
    Sprite IconSprite;
    QString TitleText, MainText;
};
} // namespace Drov
