#include "sandbox/Anniversaries.h"
#include "masterdata/rules/JapanTime.h"

#include <algorithm>

namespace Sandbox {
using namespace Qt::StringLiterals;

QString HerBirthday(Session &session, const BoyfriendState &boyfriend)
{
    for (const auto &answer : boyfriend.ums) {
        const auto *um = session.Master.mst_ums.Find(answer.mst_um_id);
        if (um && um->question == "birthday"_L1) return answer.answer;
    }
    return {};
}

// The next time that the calendar shows this day; 29 February is celebrated on the 28th in other years.
static QDate NextBirthday(const QString &monthAndDay, QDate today)
{
    const int month = monthAndDay.section(u'-', 0, 0).toInt(), day = monthAndDay.section(u'-', 1, 1).toInt();
    for (int year = today.year(); year <= today.year() + 1; ++year) {
        const QDate first(year, month, 1);
        if (!first.isValid() || day < 1) return {};
        const QDate date(year, month, std::min(day, first.daysInMonth()));
        if (date >= today) return date;
    }
    return {};
}

static QDate Added(QDate from, const Drov::Mst_anniversaries &row)
{
    if (row.method == "month"_L1) return from.addMonths(row.method_value);
    if (row.method == "year"_L1) return from.addYears(row.method_value);
    return from.addDays(row.method_value);
}

QVector<AnniversaryDay> Anniversaries(Session &session, const BoyfriendState &boyfriend)
{
    const QDate today = Drov::JapanTime::Date(session.Now);
    const auto *his = session.Master.mst_boyfriends.Find(boyfriend.mst_boyfriend_id);
    QVector<AnniversaryDay> days;
    for (const auto &row : session.Master.mst_anniversaries) {
        const QString &type = row.anniversary_type;
        AnniversaryDay day{&row};
        day.isBirthday = type.endsWith("_bday"_L1);
        if (day.isBirthday) {
            const QDate date = NextBirthday(type == "my_bday"_L1 ? HerBirthday(session, boyfriend)
                                            : his                ? his->birthday.mid(5)
                                                                 : QString(),
                                            today);
            if (!date.isValid()) continue;
            day.remaining = int(today.daysTo(date));
            day.isToday = !day.remaining;
            day.claim = row.id + 1000 * date.year();
        } else {
            // Before they are a couple its days wait, as if it began today.
            const int began = type == "go_out"_L1 ? boyfriend.couple_at : boyfriend.met_at;
            const int days = int(today.daysTo(Added(began ? Drov::JapanTime::Date(began) : today, row)));
            day.remaining = std::max(0, days);
            day.isToday = began && !days;
            day.claim = row.id;
        }
        days << day;
    }
    return days;
}

bool IsHisBirthday(Session &session, const BoyfriendState &boyfriend)
{
    const auto days = Anniversaries(session, boyfriend);
    return std::any_of(days.begin(), days.end(), [](auto &day) { return day.isToday && day.row->anniversary_type == "boyfriend_bday"_L1; });
}

void AnnounceAnniversaries(Session &session)
{
    auto *boyfriend = session.Player.Boyfriend(session.Player.mst_boyfriend_id);
    if (!boyfriend) return;
    auto &known = boyfriend->announced_anniversaries;
    for (const auto &day : Anniversaries(session, *boyfriend)) {
        if (!day.isToday || std::find(known.begin(), known.end(), day.claim) != known.end()) continue;
        known.push_back(day.claim);
        session.Player.toasts.push_back({boyfriend->mst_boyfriend_id, u"anniversary"_s, day.row->id});
    }
}

} // namespace Sandbox
