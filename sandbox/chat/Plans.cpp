#include "sandbox/chat/Plans.h"
#include "common/Etc.h"
#include "sandbox/Account.h"

#include <QRegularExpression>

namespace Sandbox::Plans {
using namespace Qt::StringLiterals;

static constexpr int Hour = 3600;
static constexpr size_t MostPlans = 6;

static QDate Day(qint64 time) { return Drov::Etc::UnixTimeStampToJpDateTimeObj(time).date(); }

static const QString Thing =
    u"(?<thing>肉じゃが|おでん|とんかつ|もつ鍋|お好み焼き|ハンバーグ|[^\\s、。！!「」をにへがはもでとのっ]{1,8}?)"_s;
static const QString Later =
    u"(?<time>今夜|今晩|今日|夕方|このあと|この後|これから|今から|あとで|後で|明日|あした|明後日|あさって|週末|土曜日?|日曜日?)"_s;
static const QString Dinner = u"(?:(?:夜|晩|夕)(?:ごはん|ご飯|飯)|夕食)"_s;

static const QString Dishes =
    u"[ァ-ヶー]*カレー|シチュー|ハンバーグ|オムライス|パスタ|ラーメン|グラタン|ピザ|[一-龠々]*(?:鍋|丼|焼き|うどん|そば)|おでん|からあげ|"
    "唐揚げ|肉じゃが|餃子"_s;

static const std::vector<QRegularExpression> &Patterns()
{
    static const QString isDinner = u"(?:に(?:する|します|した)|だよ|です|なの|[！!〜]*$)"_s;
    static const QString before = Later + u"(?:の夜|の夕方|の午後|の朝)?(?:は|も|、|に|ね)*(?:[^、。]{1,7}(?:で|と)、?)?"_s;
    static const std::vector<QRegularExpression> all{
        QRegularExpression(
            before + u"(?<words>"_s + Thing +
            u"(?:を|に|へ|、)?(?:作る|つくる|作ります|作ろう(?!か)|焼く|揚げる|(?:見|観|み)る|(?:見|観|み|食べ|飲み|買い|遊び)に(?:行く|"
            u"いく|行きます)|食べる|"
            "行く|いく|行きます|行って(?:くる|きます)))(?!かも|なら|な[よ。！]|か[なも]|の(?:やめ|は))"_s),
        QRegularExpression(
            before +
            u"(?<words>(?<thing>面接|試験|テスト|発表|プレゼン|試合|大会|本番|ライブ|コンサート|飲み会|女子会|同窓会|歓迎会|忘年会|新年会|"
            u"結婚式|美容院|歯医者|"
            "運動会|旅行|出張|引っ越し|デッサン|レッスン|ヨガ|ネイル))(?:が?ある|が?あります|だ|です|なの|なんだ|する|受ける|行く|[！!〜]*$)"_s),
        QRegularExpression(u"(?:今日の|今夜の)?"_s + Dinner + u"(?:は|、)*(?<words>(?<thing>[ァ-ヶー]{3,8}|"_s + Dishes + u"))"_s +
                           isDinner),
        QRegularExpression(u"(?:今夜|今晩|今日)(?:は|、)*(?<words>(?<thing>"_s + Dishes + u"))"_s + isDinner)};
    return all;
}

static qint64 DueAt(const QString &time, qint64 now)
{
    const QDateTime here = Drov::Etc::UnixTimeStampToJpDateTimeObj(now);
    const auto evening = [&](int days) { return now + here.time().secsTo(QTime(20, 0)) + days * 24 * Hour; };
    const auto until = [&](int day) {
        const qint64 next = evening((day + 7 - here.date().dayOfWeek()) % 7);
        return next > now + 2 * Hour ? next : next + 7 * 24 * Hour;
    };
    if (time.startsWith(u"明日"_s) || time == u"あした"_s) return evening(1);
    if (time == u"明後日"_s || time == u"あさって"_s) return evening(2);
    if (time.startsWith(u'土')) return until(6);
    if (time == u"週末"_s || time.startsWith(u'日')) return until(7);
    const bool isSoon = time.contains(u"から"_s) || time.contains(u"あと"_s) || time.contains(u'後');
    return std::max(now + 2 * Hour, isSoon ? 0 : evening(0));
}

void Note(BoyfriendState &boyfriend, const QString &sentence, qint64 now)
{
    static const QRegularExpression over(
        u"やめ|中止|なくな|延期|キャンセル|行けな|売り切れ|(?:でき|食べ|作っ|つくっ|見|観|行っ|行ってき|終わっ)た|おいし|美味し|うま[かく]|失敗|焦げ|たのし|楽し|おもしろ|面白"_s);
    static const QRegularExpression other(
        u"トイレ|風呂|シャワー|寝|何|なに|どこ|早|もう|また|一緒|いっしょ|みんな|仕事|会社|学校|"
        u"バイト|病院|検査|手術|葬|通夜|法事|墓|裁判|警察|離婚|別れ|面会|"
        "見舞|診察|結果|治療|薬|カウンセ|それ|これ|あれ|から(?!あ)|全部|ぜんぶ|たぶん|一日|人分|だけ|夢|デート|聴き$|開け$|借り$|^飲$|^[ぁ-ん]{1,2}$"_s);
    auto &plans = boyfriend.plans;
    static const QRegularExpression was(u"(?:楽し|たのし|おいし|美味し|よ|良)かった|最高だった|終わった"_s); // that can only be it
    for (PlanState &plan : plans)
        plan.is_over |= sentence.contains(plan.thing) ? over.match(sentence).hasMatch() : plan.due <= now && was.match(sentence).hasMatch();
    for (const QRegularExpression &words : Patterns()) {
        const auto match = words.match(sentence);
        const QString thing = match.captured(u"thing"_s);
        if (thing.isEmpty() || other.match(thing).hasMatch() || IsForbidden(thing)) continue;
        Drop(plans, [&](const PlanState &plan) { return plan.thing == thing; });
        plans.push_back({thing, match.captured(u"words"_s), int32_t(DueAt(match.captured(u"time"_s), now)), false});
        if (plans.size() > MostPlans) plans.erase(plans.begin());
        return;
    }
}

QStringList On(const BoyfriendState &boyfriend, const QString &text, qint64 now)
{
    static const QRegularExpression verb(u"(?:なに|何|どこ)[をにへ]?(?:作|つく|食べ|見|観|行|いく)"_s);
    const int days = text.contains(u"明日"_s) || text.contains(u"あした"_s) ? 1 : 0;
    const QString doing = verb.match(text).captured().right(1);
    QStringList found;
    for (const PlanState &plan : boyfriend.plans) {
        const bool isDay = text.contains(u"週末"_s) ? Day(plan.due).dayOfWeek() > 5 : Day(now).daysTo(Day(plan.due)) == days;
        if (isDay && (doing.isEmpty() || plan.words == plan.thing || plan.words.contains(doing)))
            found << (plan.words == plan.thing ? plan.thing : u'「' + plan.words + u'」');
    }
    return found;
}

QString Done(BoyfriendState &boyfriend, qint64 now)
{
    Drop(boyfriend.plans, [&](const PlanState &plan) { return Day(plan.due).daysTo(Day(now)) > 1; });
    for (PlanState &plan : boyfriend.plans) {
        if (plan.is_over || plan.due > now) continue;
        plan.is_over = true;
        return Day(plan.due) == Day(now) ? plan.thing : u"昨日の"_s + plan.thing;
    }
    return {};
}

} // namespace Sandbox::Plans
