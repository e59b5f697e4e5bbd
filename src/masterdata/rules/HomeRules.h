#pragma once
// The home screen's birthday mark, its store marks, and the login bonus.
#include "masterdata/MasterData.h"
#include "records/endpoints/Home.h"
#include "records/endpoints/Store.h"
#include <functional>

namespace Drov::HomeRules {

// Today is his birthday or hers, by the date in Japan. `answer` is hers to the profile question.
bool IsBirthday(const MasterData &master, int boyfriendId, const QString &answer, int64_t now);

// `isNew` tells whether an id is not among those already seen in the store.
using IsNew = std::function<bool(int32_t id)>;
bool HasNewGift(const Array<Api::StoreListResponseDataGiftBuy> &gifts, const IsNew &isNew);
bool HasNewYamiEffect(const MasterData &master, int boyfriendId, const IsNew &isNew);

struct BonusDay {
    QString name;
    QString icon; // sprite of "2DStoreMerchandiseIcons"; empty when the tables lack the item
    int number = 0;
    bool isReceived = false;
};
struct LoginBonus {
    const Mst_login_bonuses *row;
    QString period;             // "2021/04/01～2021/04/10"
    std::vector<BonusDay> days; // at most ten
    int today;                  // from 1
    bool IsEvent() const { return row->type == 1; }
    QString Banner() const; // asset of "2DBannerImages" without ".png"
    QString GotText() const;
    // The last panel of a bonus that does not start again is completed, not just received.
    bool IsCompletedBy(int day) const { return day == 10 && row->is_loop == 0; }
};
// `history` is one inner list of the reply. None when it cannot be shown: go on with the next one, as if it had been closed.
std::optional<LoginBonus> ShownBonus(const MasterData &master, const Array<Api::LoginbonusResponseDataBonusHistory> &history);

} // namespace Drov::HomeRules
