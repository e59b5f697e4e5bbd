#include "settings/profile/MyInfoList.h"

#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/ProfileRules.h"
#include "net/PlayerDataManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
QString MyInfoList::Kind(const Mst_ums &question)
{
    if (ProfileRules::IsNeverEditable(question.id)) return u"fixed"_s;
    if (question.input_type == "dram"_L1) return question.tag_type;
    static const QHash<QString, QString> kinds{{u"text"_s, u"text"_s}, {u"map_or_web"_s, u"map"_s}, {u"checkbox"_s, u"check"_s}};
    return kinds.value(question.input_type);
}

QString MyInfoList::Shown(const Mst_ums &question, const QString &answer)
{
    if (question.input_type == "checkbox"_L1) return ProfileRules::ReadCheckbox(answer).join(u',');
    if (ProfileRules::IsNeverEditable(question.id))
        if (const auto day = ProfileRules::Birthday::Read(answer)) return u"%1月%2日"_s.arg(day->month).arg(day->day);
    return answer;
}

QVariantMap MyInfoList::RowOf(const ScrollItemModel &item)
{
    return {{u"id"_s, item.MstUm.id},
            {u"tag"_s, item.MstUm.tag},
            {u"kind"_s, Kind(item.MstUm)},
            {u"known"_s, !item.ResUm.isNull()},
            {u"answer"_s, Shown(item.MstUm, item.ResUm)},
            {u"settled"_s, item.Settled}};
}

void MyInfoList::Init(const Answers &answers)
{
    scrollItemList.clear();
    QList<RowModel::Row> now;
    const int boyfriend = PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;
    for (const Mst_ums *question : ProfileRules::Questions(MasterDataDeserializer::Instance(), boyfriend)) {
        scrollItemList.push_back({*question, answers.value(question->id)});
        now << RowModel::Row{QString::number(question->id), RowOf(scrollItemList.back()), {}};
    }
    rows.Assign(now);
}

std::optional<MyInfoList::ScrollItemModel> MyInfoList::Find(int questionId) const
{
    const auto item = std::ranges::find(scrollItemList, questionId, [](auto &each) { return each.MstUm.id; });
    return item == scrollItemList.end() ? std::nullopt : std::optional(*item);
}

void MyInfoList::Settle(int questionId, const QString &answer)
{
    for (ScrollItemModel &item : scrollItemList) {
        if (item.MstUm.id != questionId) continue;
        item.ResUm = answer;
        ++item.Settled;
        rows.Update(QString::number(questionId), RowOf(item));
    }
}
} // namespace Drov
