#pragma once
// What he knows about the player: the questions, who may edit which, and how answers are written.
#include "masterdata/MasterData.h"
#include "records/definitions/Item.h"
#include <QHash>
#include <QStringList>

namespace Drov::ProfileRules {

// Both boyfriends ask the same questions with ids 32 apart; this gives the first one's.
inline int Role(int questionId) { return questionId > 32 ? questionId - 32 : questionId; }

// Those of his profile list, in table order.
std::vector<const Mst_ums *> Questions(const MasterData &master, int boyfriendId);
bool IsNeverEditable(int questionId);

// Both boyfriends use the same keys: the selected one's question goes before the other's.
const Mst_ums *QuestionOf(const MasterData &master, const QString &key, int selectedBoyfriendId);
QHash<QString, QString> AnswersByKey(const MasterData &master, const Array<Api::DefinitionInformation> &answers, int selectedBoyfriendId);

// Written "MM-dd"; "4-21" is understood, too.
struct Birthday {
    int month, day;
    static std::optional<Birthday> Read(const QString &answer);
    QString Answer() const;
};
QString TimeAnswer(int hour, int minute);
QString DateAnswer(int year, int month, int day);

QStringList Choices(const Mst_ums &question);
// A list of quoted texts; empty when nothing was chosen, and then nothing is saved.
QString CheckboxAnswer(const QStringList &chosen);
// An answer that is no such list is one choice as it stands.
QStringList ReadCheckbox(const QString &answer);
inline bool AsksForDaysOff(const Mst_ums &question) { return Role(question.id) == 11; }
// Days off are weekdays or "irregular", which is the last choice, not both.
bool IsAccepted(const Mst_ums &question, const QStringList &chosen);

} // namespace Drov::ProfileRules
