#include "sandbox/chat/Memory.h"
#include "common/Etc.h"
#include "sandbox/Account.h"
#include "sandbox/chat/Plans.h"

#include <QRegularExpression>

namespace Sandbox::Memory {
using namespace Qt::StringLiterals;

static constexpr int Hour = 3600;
static constexpr size_t MostKnown = 20;

static QRegularExpression Words(const QString &pattern) { return QRegularExpression(pattern, QRegularExpression::CaseInsensitiveOption); }

static QString Last(const QString &what) { return what.section(u'の', -1); } // 職場の友達 is a 友達

// What she says, without what she asks.
static QStringList Told(const QString &text)
{
    static const QRegularExpression end(u"(?<=[。！!？?\\n])"_s);
    QStringList sentences = text.split(end, Qt::SkipEmptyParts);
    sentences.removeIf([](const QString &sentence) { return sentence.contains(u'？') || sentence.contains(u'?'); });
    for (QString &sentence : sentences) sentence.remove(QRegularExpression(u"[。\\n]+$"_s));
    return sentences;
}

// ---- who is who

static const QString Pet =
    u"(?<what>猫|ねこ|ネコ|にゃんこ|犬|いぬ|イヌ|わんこ|うさぎ|ウサギ|ハムスター|インコ|文鳥|フェレット|モルモット|亀|カメ|金魚|"
    "ハリネズミ|トカゲ|ヤモリ|フクロウ|ペット)"_s;
static const QString Friend =
    u"(?<what>(?:(?:職場|会社|仕事|バイト先?|大学|高校|中学|学校|専門|サークル|部活|近所|地元|ジム)の)?(?:友達|友だち|ともだち|"
    "親友|同僚|同期|先輩|後輩|上司|部下|幼なじみ|いとこ|妹|弟|姉|兄|お姉ちゃん|お兄ちゃん|娘|息子|姪|甥|ルームメイト|店長|ママ友))"_s;
// A name behind a particle, and one that stands by itself.
static const QString Name = u"「?(?<name>[ァ-ヶー]{2,8}[一-龠々]{0,2}|[ぁ-んー]{2,6}?|[一-龠々]{1,3}|[A-Za-z]{2,10})」?"_s;
static const QString FreeName =
    u"「?(?<name>(?<![ァ-ヶー])[ァ-ヶー]{2,8}[一-龠々]{0,2}|(?<![ぁ-んァ-ヶー一-龠々])(?:[ぁ-んー]{2,6}?|[一-龠々]{1,3})|"
    "(?<![A-Za-z])[A-Za-z]{2,10})」?"_s;
static const QString Kana = u"「?(?<name>(?<![ァ-ヶー])[ァ-ヶー]{2,8}[一-龠々]?|(?<![ぁ-んァ-ヶー一-龠々])[ぁ-んー]{2,6}?)」?"_s;
static const QString Dear = u"(?:ちゃん|くん|さん|たん)"_s;
static const QString Called = u"(?:って(?:いう|言う|ゆう|いいます|言います)(?!か|けど)|という(?:の|ん|名前))"_s;
static const QString End = u"(?:だよ|です|なの|なんだ|だ|ね|よ)*[〜ー♪♡笑ｗw！!]*$"_s;
// What only those do who live: チョコ is a cat when it sleeps, and none when she eats it.
static const QString PetDoes =
    u"(?:が|は|も|って|と|に|を|、|の(?!み))?[^。、]{0,8}(?:寝|ねて|ねちゃ|起き|甘え|鳴い|鳴き|吠え|膝|ひざ|逃げ|走|隠れ|乗って|登|暴れ|"
    "くっつ|かまって|遊(?:ん|び|ぼ)|吐い|待って|散歩|撫で|なで|抱っこ|だっこ|爪|ブラッシング|シャンプー|病院|具合|狙|盗み|"
    "かわい|可愛|死|亡くな|会いた)"_s;
static const QString FriendDoes =
    u"(?:と[^。、]{0,8}(?:会|遊|電話|LINE|ライン|ごはん|ご飯|ランチ|飲み|カフェ|映画|買い物|旅行|出かけ|話し|しゃべ|喧嘩|けんか)|"
    "(?:が|は|も|って|から|、)[^。、]{0,8}(?:言って|言った|遊びに|電話|連絡|LINE|ライン|誘|泣|笑って|結婚|引っ越|くれた|来(?:た|る|て)|"
    "入院|倒れ|亡くな)|に[^。、]{0,8}(?:会(?:う|っ|い|え)|言われ|言った|電話|連絡|もらった|借り|怒られ|相談))"_s;

// Short answers that are no name.
static bool IsRemark(const QString &word)
{
    static const QRegularExpression remark = Words(
        u"^(?:うん|うーん|そう(?:そう)?|さあ|ごめん|うそ|え[ーっへ]*|はい|いいえ|いや|やだ|だめ|なんで|まじで?|ありがと|(?:あ?は)+|ふふ+|"
        u"ショック|ガーン|"
        "ウケる|マジ|ヤバ|ダメ|ムリ|ウソ|さすが|どうも|ただいま|あとで|正解|ね|やった|ばれた)[ーっ〜]*$|^おは|^おや|^わす|^わか|.[いたてよ]$"_s);
    return remark.match(word).hasMatch();
}

static bool IsPet(const QString &what)
{
    static const QRegularExpression pet = Words(u'^' + Pet + u'$');
    return pet.match(what).hasMatch();
}

// What somebody says of a pet before its name.
static bool IsBreed(const QString &word)
{
    static const QRegularExpression breed =
        Words(u"[犬猫]$|トラ$|三毛|ミケ猫|雑種|ミックス|プードル|チワワ|ダックス|ポメ|コーギー|レトリバー|ハスキー|シュナウザー|"
              "マンチカン|スコティッシュ|アメショ|ブルー$|ラグドール|ハチワレ|サビ$|オス$|メス$|男の子|女の子"_s);
    return breed.match(word).hasMatch();
}

static bool IsName(const QString &word)
{
    static const QRegularExpression other = Words(
        u"^(?:まだ|もう|なん|なに|何|だれ|誰|ど[れのう]|[これそあ][れの]|ここ|そこ|うち|わたし|私|あたし|僕|俺|きみ|君|あなた|彼|あいつ|"
        u"オル|イベ|コロネ|"
        "教授|名前|なまえ|秘密|ひみつ|ないしょ|内緒|特に|とくに|今|昨日|明日|前|昔|最近|ほんと|本当|すご|とても|かわい|可愛|うるさ|でか|"
        "ねむ|い[なるた]|"
        "ない|ある|ほし|こわ|やば|たぶん|みんな|全部|ぜんぶ|いっしょ|一緒|大[事切]|好き|嫌い|人|子|方|毛|ただ|でも|だって|やっぱ|そう|"
        "きっと|忘|気|話|家|ほう|飼|赤$|旦那|奥|双子|お[じば母父兄姉客]|"
        "嫁|婿|孫|店員|同級生|.文字)"_s);
    static const QRegularExpression kind =
        Words(u"^(?:"_s + QString(Pet).remove(u"?<what>"_s) + u'|' + QString(Friend).remove(u"?<what>"_s) + u")$"_s);
    return !IsBreed(word) && !word.isEmpty() && !other.match(word).hasMatch() && !kind.match(word).hasMatch() && !IsForbidden(word);
}

struct Naming {
    QRegularExpression words;
    bool introduces = true; // that is what she wants to say
};

static const std::vector<Naming> &Namings()
{
    static const QString then = u"(?:の名前|の子)?(?:は|って|、|ね|を?飼って(?:い?て|る(?:んだけど|の|んだ)?)|が?いて)*"_s;
    static const std::vector<Naming> all{
        {Words(Pet + then + Name + Dear + u'?' + Called)},
        {Words(Pet + u"の(?:名前|なまえ)(?:は|、|ね)+"_s + Name + Dear + u'?' + End)},
        {Words(FreeName + Dear + u"?(?:って(?:いう|ゆう|名前の)|という)(?:名前の)?"_s + Pet)},
        {Words(FreeName + Dear + u"?(?:は|って)(?:ね|、)*(?:うち|私|わたし|実家)の"_s + Pet + u"(?:の(?:名前|こと))?"_s + End)},
        {Words(Pet + u"の"_s + Name + Dear), false},
        {Words(Pet + u"の"_s + Name + u"(?:が|は|も|、)[^。]{0,8}(?:寝|起き|甘え|逃げ|走り|鳴い|膝に|ひざに)"_s), false},
        {Words(FreeName + Dear + u"(?:は|って)(?:ね|、|私の|うちの)*"_s + Friend + u"(?:の(?:子|人|名前|こと))?"_s + End)},
        {Words(Kana + u"(?:は|って)(?:ね|、|私の|うちの)*"_s + Friend + u"(?<![姉兄妹弟娘子])(?:の(?:子|人|名前|こと))?"_s + End)},
        {Words(Kana + u"(?:は|って)(?:ね|、|私の|うちの)*"_s + Friend + u"(?:だよ|なの|なんだ)"_s)},
        {Words(FreeName + Dear + u"?(?:って(?:いう|ゆう)|という)"_s + Friend)},
        {Words(Friend + u"(?:の名前)?(?:は|、|ね)+"_s + Name + Dear + u'?' + Called)},
        {Words(Friend + u"の"_s + Name + Dear), false},
        {Words(Friend + u"の(?<name>[ァ-ヶー]{2,8}|[ぁ-ん]{2,4})"_s + FriendDoes), false},
        // In this one she may mean a thing of theirs: it counts only once that name does what a friend does.
        {Words(Friend + u"の(?<name>[ァ-ヶー]{2,8}|[ぁ-ん]{2,4})(?:が|は|も)(?:さ|ね)"_s), false}};
    return all;
}

static void Keep(BoyfriendState &boyfriend, const QString &name, const QString &what, qint64 now)
{
    auto &known = boyfriend.known;
    Drop(known, [&](const KnownState &one) { return one.name == name; });
    known.push_back({name, what, false, int32_t(now)});
    if (known.size() > MostKnown) known.erase(known.begin());
}

// Her words speak of this one, and not of something with the same name.
static QRegularExpression Meant(const KnownState &one)
{
    const QString name = QRegularExpression::escape(one.name), start = u"(?:(?<![ぁ-んァ-ヶー一-龠々])|(?<=[のはがともをに]))"_s;
    return Words(start + name + u"(?:"_s + Dear + u"|(?="_s + (IsPet(one.what) ? PetDoes : FriendDoes) + u"))"_s);
}

// ---- what he makes of it

// He has just asked her for this answer of her profile.
static QString Answered(Session &session, BoyfriendState &boyfriend, const QString &question, const QString &sentence)
{
    static const QRegularExpression bare = Words(u"^(?<name>[^\\s、。]{1,20}?)(?:かな)?"_s + End);
    const auto *um = session.Master.mst_ums.First(
        [&](auto &row) { return row.mst_boyfriend_id == boyfriend.mst_boyfriend_id && !question.isEmpty() && row.question == question; });
    const QString answer = um ? bare.match(sentence).captured(u"name"_s) : QString();
    const bool isKnown = um && (um->answer_enum.isEmpty() || um->answer_enum.split(u',').contains(answer));
    if (!isKnown || !IsName(answer)) return {};
    SetAnswer(session, boyfriend, um->id, answer);
    return answer;
}

QString Learn(Session &session, BoyfriendState &boyfriend, const QString &text)
{
    const qint64 now = session.Now;
    static const QRegularExpression bare = Words(u'^' + Name + Dear + u"?(?:っていう(?:の|んだ)?)?"_s + End), friends = Words(Friend),
                                    renamed = Words(u"(?<old>[^、。]{1,8})じゃなくて、?"_s + Name + Dear + u'?' + End);
    static const QRegularExpression called = Words(u'^' + Name + Dear + u'?' + Called), pets = Words(Pet);
    QString introduced;
    const QString wonders = std::exchange(boyfriend.wonders, {}), spoken = std::exchange(boyfriend.speaks_of, {});
    for (const QString &sentence : Told(text)) {
        Plans::Note(boyfriend, sentence, now);
        const auto meet = [&](const QString &name, const QString &what, bool introduces) {
            if (!IsName(name) || what.isEmpty()) return false;
            Keep(boyfriend, name, what, now);
            if (introduces) introduced = name;
            return true;
        };
        const QString name = bare.match(sentence).captured(u"name"_s);
        if (IsPet(wonders) && !IsRemark(name) && meet(name, wonders, true)) continue;
        if (IsPet(wonders) && IsBreed(name)) boyfriend.wonders = wonders;
        if (meet(called.match(sentence).captured(u"name"_s), spoken, true)) continue;
        if (const QString answer = Answered(session, boyfriend, wonders, sentence); !answer.isEmpty()) return answer;
        if (!wonders.isEmpty() && !IsPet(wonders) && meet(wonders, friends.match(sentence).captured(u"what"_s), true)) continue;
        const auto right = renamed.match(sentence);
        const auto old = std::ranges::find(boyfriend.known, right.captured(u"old"_s), &KnownState::name);
        if (old != boyfriend.known.end() && IsName(right.captured(u"name"_s))) {
            introduced = old->name = right.captured(u"name"_s);
            continue;
        }
        const bool isNamed = std::ranges::any_of(Namings(), [&](const Naming &naming) {
            const auto match = naming.words.match(sentence);
            return match.hasMatch() && meet(match.captured(u"name"_s), match.captured(u"what"_s), naming.introduces);
        });
        const QString pet = pets.match(sentence).captured(u"what"_s);
        if (!isNamed) boyfriend.speaks_of = pet.isEmpty() ? friends.match(sentence).captured(u"what"_s) : pet;
    }
    return introduced;
}

void Wonder(BoyfriendState &boyfriend, const QString &hers, const QString &his)
{
    static const QRegularExpression name(u"なん(?:て|という)名前|名前は？$|名前を、?(?:聞|教え)"_s), pet = Words(Pet);
    if (!name.match(his).hasMatch()) return;
    const QString what = pet.match(hers).captured(u"what"_s);
    boyfriend.wonders = what.isEmpty() ? u"ペット"_s : what;
}

void Mourn(BoyfriendState &boyfriend, const QString &text)
{
    for (PlanState &plan : boyfriend.plans) plan.is_over = true;
    const auto hasDied = [&](const QString &who) {
        return Words(QRegularExpression::escape(who) + Dear +
                     u"?(?:が|は|も|、)?[^。、]{0,10}(?:死ん(?!で(?:ほし|しま|くれ)|だほう)|亡くな|しんじゃ|逝|虹の橋|他界|冷たくな)"_s)
            .match(text)
            .hasMatch();
    };
    for (KnownState &one : boyfriend.known) {
        const auto alike = std::ranges::count_if(boyfriend.known, [&](auto &other) { return Last(other.what) == Last(one.what); });
        one.is_lost |= hasDied(one.name) || (alike == 1 && hasDied(Last(one.what)));
    }
}

QString Plainly(const BoyfriendState &boyfriend, const QString &text)
{
    QString plain = text;
    for (const KnownState &one : boyfriend.known)
        if (!one.is_lost && text.contains(one.name)) plain.replace(Meant(one), Last(one.what));
    return plain;
}

// As he would call them: the way she does, if she has.
static QString Politely(const KnownState &one, const QString &text = {})
{
    static const QRegularExpression girl(u"[妹娘姪]$"_s), boy(u"弟$|息子$|甥$"_s);
    const QString hers = Words(QRegularExpression::escape(one.name) + u'(' + Dear + u')').match(text).captured(1);
    if (!hers.isEmpty()) return one.name + hers;
    return one.name + (IsPet(one.what) || one.what.contains(girl) ? u"ちゃん"_s : one.what.contains(boy) ? u"くん"_s : u"さん"_s);
}

QString Mentioned(BoyfriendState &boyfriend, const QString &text, qint64 now)
{
    for (KnownState &one : boyfriend.known) {
        if (one.is_lost || now < one.named_at + Hour / 2 || !text.contains(one.name) || !Meant(one).match(text).hasMatch()) continue;
        one.named_at = int32_t(now);
        return (IsPet(one.what) ? QString() : one.what + u'の') + Politely(one, text);
    }
    return {};
}

// ---- what she asks

static QString InProfile(const Session &session, const BoyfriendState &boyfriend, const QString &question)
{
    for (const auto &answer : boyfriend.ums) {
        const auto *um = session.Master.mst_ums.Find(answer.mst_um_id);
        if (!um || um->question != question) continue;
        const QDate day = QDate::fromString(u"2024-"_s + answer.answer, Qt::ISODate);
        return question == "birthday"_L1 && day.isValid() ? day.toString(u"M月d日"_s) : answer.answer;
    }
    return {};
}

Question Asked(const Session &session, BoyfriendState &boyfriend, const QString &text)
{
    const auto &known = boyfriend.known;
    const auto knows = [](const QString &item) { return Question{item.isEmpty() ? u"wonders"_s : u"recalls"_s, item}; };
    for (const KnownState &one : known)
        if (one.is_lost && text.contains(one.name)) return {u"misses"_s, one.name};
    static const QRegularExpression asks = Words(u"(?:[？?]|っけ|(?:覚え|おぼえ)て(?:る|ます))[？?笑wｗ！!〜ー]*$"_s),
                                    his = Words(u"オル|イベ|きみ|君|あなた|コロネ|教授|店長|つけ|決め|きめ|案|どっち|漢字|いいと思"_s);
    static const QRegularExpression remembers = Words(u"(?:覚え|おぼえ)て|っけ|知ってる|言える|わかる|当てて"_s);
    static const QRegularExpression pet = Words(u"(?:"_s + Pet + u"|ペット|うちの子)(?:の|って|、)*(?:名前|なまえ|なんて)"_s);
    static const QRegularExpression nameOf = Words(Friend + u"(?:の|って|、)*(?:名前|なまえ|なんて(?:名前|いう))"_s);
    static const QRegularExpression who = Words(FreeName + Dear + u"?(?:って|は|のこと|、)*(?:誰|だれ|どんな人|何の人|覚えて|おぼえて)"_s);
    static const QRegularExpression plan = Words(
        u"(?:なに|何|どこ)[をにへ]?(?:する|作る|つくる|食べる|見る|観る|行く|いく)(?:ん)?(?:って|だ|の)*(?:言っ|話し|っけ|覚え|おぼえ)|"
        "(?:今日|今夜|明日|週末)の(?:私の|わたしの)?予定[^。]{0,6}(?:覚え|おぼえ|っけ|知って)"_s);
    static const std::vector<std::pair<QRegularExpression, QString>> profile{
        {Words(u"好きな(?:食べ物|食べもの|たべもの|料理|ごはん)"_s), u"favoriteFood"_s},
        {Words(u"(?:嫌い|苦手|きらい|にがて)な(?:食べ物|食べもの|たべもの)"_s), u"dislikeFood"_s},
        {Words(u"好きな(?:飲み物|飲みもの)"_s), u"favoriteDrink"_s},
        {Words(u"好きな色"_s), u"favoriteColor"_s},
        {Words(u"好きな季節"_s), u"favoriteSeason"_s},
        {Words(u"好きな(?:音楽|曲|歌|歌手|バンド)"_s), u"favoriteMusic"_s},
        {Words(u"好きな映画"_s), u"favoriteMovie"_s},
        {Words(u"好きなパン"_s), u"favoriteBread"_s},
        {Words(u"誕生日"_s), u"birthday"_s},
        {Words(u"(?:私|わたし|うち|あたし)の(?:仕事|職業)"_s), u"occupation"_s}};
    if (!asks.match(text).hasMatch() || his.match(text).hasMatch()) return {};
    static const QRegularExpression my = Words(u"(?:私|わたし|あたし|うち)の"_s);
    const bool isMemory = remembers.match(text).hasMatch(), isHers = my.match(text).hasMatch();

    for (const QRegularExpression &words : {pet, nameOf}) {
        const auto named = words.match(text);
        if (!named.hasMatch() || !(isMemory || isHers)) continue;
        const QString what = named.captured(u"what"_s);
        const bool isAny = what.isEmpty() || what == u"ペット"_s;
        QStringList names;
        for (const KnownState &one : known) {
            if (isAny ? !IsPet(one.what) : Last(one.what) != Last(what)) continue;
            if (one.is_lost) return {u"misses"_s, one.name};
            names << (IsPet(one.what) ? one.name : Politely(one));
        }
        if (names.isEmpty() && IsPet(what)) boyfriend.wonders = what;
        return knows(names.join(u"と、"_s));
    }
    const auto person = who.match(text);
    const QString name = person.captured(u"name"_s);
    for (const KnownState &one : known)
        if (person.hasMatch() && text.contains(one.name)) return knows(IsPet(one.what) ? u"きみの"_s + one.what : one.what);
    if (plan.match(text).hasMatch()) return knows(Plans::On(boyfriend, text, session.Now).join(u"と、"_s));
    static const QRegularExpression what = Words(u"いつ|なに|何|なん"_s), recalls = Words(u"覚え|おぼえ"_s);
    const bool isProfile = isHers ? isMemory || what.match(text).hasMatch() : recalls.match(text).hasMatch();
    for (const auto &[words, question] : profile)
        if (isProfile && words.match(text).hasMatch()) {
            const QString answer = InProfile(session, boyfriend, question);
            if (answer.isEmpty()) boyfriend.wonders = question;
            return knows(answer);
        }
    static const QRegularExpression foreign(u"^[ァ-ヶー]+$"_s);
    const bool isSomebody = name.contains(foreign) || text.contains(QRegularExpression(QRegularExpression::escape(name) + Dear));
    if (person.hasMatch() && isMemory && IsName(name) && isSomebody) {
        boyfriend.wonders = name;
        return knows({});
    }
    return {};
}

} // namespace Sandbox::Memory
