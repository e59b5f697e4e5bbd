/*
 * Holds the table of the two boyfriends and answers lookups in it. Make derives what follows from
 * the id and the short name, and Both adds what sets each apart. The table is built at the first
 * call and then kept, so references from Of and Selected stay valid. Names are looked up at each
 * call and so follow a newly loaded text table.
 */
#include "common/Him.h"

#include "common/Etc.h"
#include "common/GlobalVariables.h"

using namespace Qt::StringLiterals;

namespace Drov {
static Him Make(int id, const QString &cap)
{
    // "oru" becomes "Oru-text", which ends each key below, as in "4-1-1HisNameOru-text".
    const QString key = cap.left(1).toUpper() + cap.mid(1) + u"-text"_s;
    // The zero in Number is fixed, not padding, so the two-digit form holds for ids of one digit
    // only.
    return {.Id = id,
            .Cap = cap,
            .Number = u"0%1"_s.arg(id),
            .Pictures = {cap + u"_1.png"_s, cap + u"_2.png"_s, cap + u"_3.png"_s},
            .NameKey = u"4-1-1HisName"_s + key,
            .NickNameKey = u"2-1-1Relationship"_s + key,
            .FullNameKey = u"5-1-1HisName"_s + key,
            .YamiLinesKey = u"2-1-1HomeYami"_s + key};
}

const QList<Him> &Him::Both()
{
    using enum Enums::TutorialStep;
    static const QList<Him> both = [] {
        Him oru = Make(GlobalVariables::OruBfId, u"oru"_s);
        oru.YamiPrologue = OruYamiPrologue;
        oru.YamiMode = OruYamiMode;
        oru.FirstSteps = {OruStep1, OruStep2, OruStep3};
        Him ibe = Make(GlobalVariables::IbeBfId, u"ibe"_s);
        ibe.YamiPrologue = IbeYamiPrologue;
        ibe.YamiMode = IbeYamiMode;
        ibe.FirstSteps = {IbeStep1, IbeStep2, IbeStep3};
        ibe.HasChinchilla = true;
        ibe.LastNameUm = 33;
        return QList{oru, ibe};
    }();
    return both;
}

const Him &Him::Of(int boyfriendId)
{
    // Any id outside the table, such as -1 for nobody selected, gets this shared default entry, so
    // callers need no null check.
    static const Him nobody;
    const auto him = std::ranges::find(Both(), boyfriendId, &Him::Id);
    return him == Both().end() ? nobody : *him;
}

const Him &Him::Selected() { return Of(GlobalVariables::SelectedBoyfriendId()); }

// Nobody has empty keys; they end here and are not looked up.
static QString Text(const QString &key) { return key.isEmpty() ? u""_s : Etc::FillTextByKey(key); }

QString Him::Name() const { return Text(NameKey); }
QString Him::NickName() const { return Text(NickNameKey); }
QString Him::FullName() const { return Text(FullNameKey); }

// For id 2 in yami mode this gives "2DBoyfriendIcons/02_y".
QString Him::Icon(bool yami) const { return *this ? u"2DBoyfriendIcons/"_s + Number + QLatin1StringView(yami ? "_y" : "") : QString(); }
// For nobody this is empty, whereas GlobalVariables::CurrentBoyCueSheet still builds a name from
// -1.
QString Him::VoiceSheet() const { return *this ? u"sys_%1.csq.bytes"_s.arg(Number) : QString(); }
QString Him::TitleVoiceSheet() const { return *this ? u"sys_%1_title.csq.bytes"_s.arg(Number) : QString(); }
} // namespace Drov
