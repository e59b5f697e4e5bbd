/*
 * Decides whether today is a birthday, whether a gift or effect is new, and which login bonus to
 * show. What counts as new is left to the caller's isNew. ShownBonus builds a LoginBonus only if
 * its current day has a panel with an icon, and the methods of LoginBonus rely on that.
 */
#include "masterdata/rules/HomeRules.h"
#include "common/TextByKey.h"
#include "masterdata/rules/ItemRules.h"
#include "masterdata/rules/JapanTime.h"
#include "masterdata/rules/ProfileRules.h"

using namespace Qt::StringLiterals;

namespace Drov::HomeRules {

namespace {
// Details after the tenth are not read, and a bonus whose current day lies beyond the panels is
// not shown.
constexpr size_t Panels = 10;

QString DateOf(const QString &dateTime)
{
    // "2030-05-01 00:00:00" splits into four pieces, of which the first three give "2030/05/01".
    // Text with fewer than three gives an empty date, and ShownBonus then leaves the period empty.
    const QStringList pieces = QString(dateTime).replace(u' ', u'-').split(u'-');
    return pieces.size() < 3 ? QString() : pieces.mid(0, 3).join(u'/');
}
} // namespace

bool IsBirthday(const MasterData &master, int boyfriendId, const QString &answer, int64_t now)
{
    const QDate today = JapanTime::Date(now);
    // An answer that cannot be read only rules out her birthday; his is still checked.
    const auto hers = ProfileRules::Birthday::Read(answer);
    if (hers && hers->month == today.month() && hers->day == today.day()) return true;
    auto *boyfriend = master.mst_boyfriends.Find(boyfriendId);
    // Compares what follows the first dash, so "2000-05-21" matches on 21 May of each year.
    // Without a dash the whole text is compared.
    return boyfriend && boyfriend->birthday.mid(boyfriend->birthday.indexOf(u'-') + 1) == today.toString(u"MM-dd"_s);
}

bool HasNewGift(const Array<Api::StoreListResponseDataGiftBuy> &gifts, const IsNew &isNew)
{
    return std::any_of(gifts.begin(), gifts.end(), [&](auto &gift) { return gift.can_send && isNew(gift.mst_gacha_id); });
}

bool HasNewYamiEffect(const MasterData &master, int boyfriendId, const IsNew &isNew)
{
    return master.mst_yami_mode_effects.First([&](auto &effect) { return effect.mst_boyfriend_id == boyfriendId && isNew(effect.id); });
}

QString LoginBonus::Banner() const { return u"login_bonus_banner_"_s + QString::number(row->id); }

QString LoginBonus::GotText() const
{
    // `today` counts from 1 and must lie within `days`; ShownBonus makes sure of both.
    const BonusDay &day = days[today - 1];
    static const TextByKey text{u"2-2-1LoginBonusGot-text"};
    // The number goes in first, so that a name which happens to contain {1} is left alone.
    return QString(text).replace(u"{1}"_s, QString::number(day.number)).replace(u"{0}"_s, day.name);
}

std::optional<LoginBonus> ShownBonus(const MasterData &master, const Array<Api::LoginbonusResponseDataBonusHistory> &history)
{
    // The first entry of the history decides which bonus is meant.
    auto *row = history.empty() ? nullptr : master.mst_login_bonuses.Find(history.front().mst_login_bonus_id);
    if (!row || (row->type != 0 && row->type != 1)) return {};

    LoginBonus bonus{row, {}, {}, 0};
    for (auto *detail : master.mst_login_bonus_details.All(&Mst_login_bonus_details::mst_login_bonus_id, row->id)) {
        if (bonus.days.size() == Panels) break;
        BonusDay day;
        if (auto line = ItemRules::FirstLine(master, detail->mst_reward_id))
            day = {line->item->item_name, ItemRules::OwnIcon(line->item->id), line->detail->number};
        // A day without a reward line is added too, with an empty icon. Skipping it would shift
        // later days away from their order_in_loop.
        bonus.days.push_back(day);
    }
    for (auto &entry : history) {
        // The highest position is the current day: entries 1, 2 and 3 give today = 3 and mark the
        // first three panels as received.
        bonus.today = std::max(bonus.today, entry.order_in_loop);
        if (entry.order_in_loop >= 1 && entry.order_in_loop <= int(bonus.days.size()))
            bonus.days[entry.order_in_loop - 1].isReceived = true;
    }
    if (bonus.today < 1 || bonus.today > int(bonus.days.size()) || bonus.days[bonus.today - 1].icon.isEmpty()) return {};

    const QString start = DateOf(row->start_at), end = DateOf(row->end_at);
    if (!start.isEmpty() && !end.isEmpty()) bonus.period = start + u'～' + end;
    return bonus;
}

} // namespace Drov::HomeRules
