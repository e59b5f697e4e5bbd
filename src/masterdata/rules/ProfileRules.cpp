/*
 * Picks the profile questions and converts answers between their stored text and the values that
 * screens work with. Questions are compared by Role, so one rule covers the ids of both
 * boyfriends. Birthday and the checkbox functions read and write their formats in pairs, while
 * times and plain dates are only written here.
 */
#include "masterdata/rules/ProfileRules.h"
#include "masterdata/rules/Names.h"
#include <QDate>
#include <QJsonArray>
#include <QJsonDocument>

using namespace Qt::StringLiterals;

namespace Drov::ProfileRules {

namespace {
// A role, not an id: Questions leaves out both 14 and 46.
constexpr int NeverListed = 14;
} // namespace

std::vector<const Mst_ums *> Questions(const MasterData &master, int boyfriendId)
{
    return master.mst_ums.All([&](auto &row) { return row.mst_boyfriend_id == boyfriendId && Role(row.id) != NeverListed; });
}

bool IsNeverEditable(int questionId) { return Role(questionId) >= 1 && Role(questionId) <= 3; }

const Mst_ums *QuestionOf(const MasterData &master, const QString &key, int selectedBoyfriendId)
{
    auto *his = master.mst_ums.First([&](auto &row) { return row.question == key && row.mst_boyfriend_id == selectedBoyfriendId; });
    return his ? his : master.mst_ums.First(&Mst_ums::question, key);
}

QHash<QString, QString> AnswersByKey(const MasterData &master, const Array<Api::DefinitionInformation> &answers, int selectedBoyfriendId)
{
    QHash<QString, QString> byKey;
    // The other boyfriend's answers go in first and the selected one's second, so that his
    // overwrite theirs under the same key. Swapping the passes would reverse the precedence.
    for (const bool his : {false, true}) {
        for (auto &answer : answers) {
            auto *row = master.mst_ums.Find(answer.mst_um_id);
            if (row && (row->mst_boyfriend_id == selectedBoyfriendId) == his) byKey[row->question] = answer.answer;
        }
    }
    return byKey;
}

std::optional<Birthday> Birthday::Read(const QString &answer)
{
    const QStringList parts = answer.split(u'-');
    // "4-21" has two parts and passes; an empty answer has one and "2000-4-21" three, so both give
    // none. "2-30" fails later, at the date check.
    if (parts.size() != 2) return {};
    bool isMonth = false, isDay = false;
    const Birthday birthday{parts[0].toInt(&isMonth), parts[1].toInt(&isDay)};
    // A leap year, for those born on the 29th of February.
    return isMonth && isDay && QDate::isValid(2000, birthday.month, birthday.day) ? std::optional(birthday) : std::nullopt;
}

QString Birthday::Answer() const { return Numbered(Numbered({}, month, 2) + u'-', day, 2); }
QString TimeAnswer(int hour, int minute) { return Numbered(Numbered({}, hour, 2) + u':', minute, 2); }
QString DateAnswer(int year, int month, int day) { return u"%1/%2/%3"_s.arg(year).arg(month).arg(day); }

// Splitting an empty text would give one empty choice instead of none.
QStringList Choices(const Mst_ums &question) { return question.answer_enum.isEmpty() ? QStringList() : question.answer_enum.split(u','); }

QString CheckboxAnswer(const QStringList &chosen)
{
    if (chosen.isEmpty()) return {};
    QStringList quoted;
    for (const QString &text : chosen) {
        // Each text is written as a JSON list of one and loses its brackets, which leaves it
        // quoted and escaped. Joining the pieces by hand puts a space after each comma, as in
        // ["a", "b"], which the compact form would not.
        const QByteArray list = QJsonDocument(QJsonArray{text}).toJson(QJsonDocument::Compact);
        quoted << QString::fromUtf8(list.mid(1, list.size() - 2));
    }
    return u'[' + quoted.join(u", "_s) + u']';
}

QStringList ReadCheckbox(const QString &answer)
{
    const QJsonDocument list = QJsonDocument::fromJson(answer.toUtf8());
    if (!list.isArray()) return answer.isEmpty() ? QStringList() : QStringList{answer};
    QStringList chosen;
    for (const QJsonValue &each : list.array()) chosen << each.toString();
    return chosen;
}

bool IsAccepted(const Mst_ums &question, const QStringList &chosen)
{
    if (chosen.isEmpty()) return false;
    const QStringList choices = Choices(question);
    // With choices a, b and c, the days off may be a with b, or c alone, but not a with c. The
    // check for empty choices must stay ahead of back(), which needs an element.
    return !AsksForDaysOff(question) || choices.isEmpty() || chosen.size() == 1 || !chosen.contains(choices.back());
}

} // namespace Drov::ProfileRules
