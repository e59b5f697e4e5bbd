/*
 * Takes phrases out of her Japanese messages so that they can be said back to her. Told gives the
 * last thing she stated, Question what she asked last, and Affirmed her last question as a
 * statement. All three start from SentencesOf; Told and Affirmed go on to single clauses, strip
 * them in Bare and let Closed see to the ending. The patterns judge by spelling alone, and a
 * clause that doesn't suit gives an empty string.
 */
#include "sandbox/chat/Told.h"

#include <QRegularExpression>
#include <algorithm>

namespace Sandbox {
using namespace Qt::StringLiterals;
using Pattern = QRegularExpression;

// In UTF-16 units, measured after Bare has stripped the clause.
static constexpr qsizetype Longest = 16, LongestYes = 12, ShortestYes = 2;

// Without what leads to it, what it ends with, and the first phrases of a long one.
static QString Bare(QString text, qsizetype longest)
{
    static const Pattern lead(u"^(?:あのね?|ねえ?|なんか|でも|てか|っていうか|で(?![きる])|あと(?!で)|だから|じゃあ?|やっぱり?"
                              "|ちなみに|そういえば|そしたら|さっきも?|今日[もはの]?|きょう[もは]?|昨日[もはの]?|きのう[もは]?"
                              "|今(?![夜度年月週朝回日後])|いま(?!い|だに)|もう|実は|じつは|たぶん|ほんとに?は?|結局|しかも"
                              "|まあ|いや(?!な)|ほら|えっと|(?:[私俺]|わたし|あたし|うち(?![わの]))(?!たち|ら)(?:なんか|って"
                              "|[はがもの])?)+"_s),
        tail(u"(?:(?<=[るうくすつむぶぐいたな])んだ|(?<=[るうくすつむぶぐいたな])んです"
             "|(?<![一-龠々]ん)(?<![ろらのよし]ん)(?<![みりち]こん)だ|です)?(?:よね?|ねえ?|ねぇ|もん|っけ|けど"
             "|なの|(?<=[るうくすつむぶぐいただんの])(?:わあ?|さ|ぞ|ぜ|な[ぁあ]?|から|し|が|の)"
             "|(?<=よ)な[ぁあ]?|(?<=[るうすつぬむぶぐただない])って)+$|(?<=[るうくすつむぶぐいたな])んだ$"
             "|(?<=[るうくすつむぶぐいたな])んです$|(?<![一-龠々]ん)(?<![ろらのよし]ん)(?<![みりち]こん)だ$"
             "|です$|かも$|かな$|と思う$|気がする$|(?<=[ぁ-ん一-龠])[ぁぃぅぇぉっー]$|[、。！〜…]$"_s),
        phrase(u"(?<=[一-龠々ァ-ヶー][はがもにでをとや])(?=[一-龠々ァ-ヶ])"_s), // where a long clause may begin
        particle(u"^(?:[はがもをにでのとっ、]|より)"_s);
    text = text.trimmed().remove(lead);
    // Endings can be stacked, and some match only at the very end, so it repeats until nothing
    // more goes. 楽しかったかも。 loses 。 first, then かも, and stays 楽しかった.
    for (qsizetype size = -1; size != text.size();) {
        size = text.size();
        text.remove(tail);
    }
    // Cuts at the first phrase that leaves little enough. With 20 characters, a limit of 16 and
    // phrases beginning at 3 and 8, 17 would remain and then 12, so it cuts at 8. If no beginning
    // will do, the clause is given up.
    for (auto begin = phrase.match(text); text.size() > longest; begin = phrase.match(text, begin.capturedStart() + 1)) {
        if (!begin.hasMatch()) return {};
        if (text.size() - begin.capturedStart() <= longest) text.remove(0, begin.capturedStart());
    }
    // A rest that begins with a particle has lost the word it belongs to.
    return text.contains(particle) ? QString() : text;
}

// `link` makes a predicate of a noun. Empty when the clause is left open.
static QString Closed(const QString &text, QChar link)
{
    static const Pattern noun(u"(?:みたい|おそろい|きれい|きらい|[くぐ]らい|[匂臭笑違願思占嫌扱祝習洗払戦使合勢舞迷伝狙疑誘]い"
                              "|お?[昼よは]る|また|あした|うた|ふた|かた|ぶた|まだ|やつ|はず|[一二三四五六七八九0-9]つ"
                              "|([ぁ-ん]{2})\\1)$"_s),
        predicate(u"(?:[っいしえけげせてねべめれちぎきにびみりじ一-龠々]た|んだ|だった|かった|る|(?:[一-龠々]|ちゃ"
                  "|じゃ|[らあまかた])う|(?:[行書聞歩焼泣働置引続描咲開拭吹動弾着届]|て|と|い|つ)く"
                  "|[一-龠々][すむぶぐ]|[立待打持勝育経]つ"
                  "|[しなたかるよいさむごろきつくわもどうぶやじずまお一-龠々]い)$"_s),
        open(u"(?:[てでにをはがもとへやばかよの]|から|まで|たり|[たな]ら|ながら|しか|ください|なさい|ます"
             "|ません|ました|のこと|って|じゃ|[んか]い|ばい|じゃん|でしょう?|やろ|ねん|へん|んな|れん|らん"
             "|[一-龠々][こそとのぼもろう]|しよう?|こう|[えけげせてねべめれ]|[うくすつぬふむゆぐずづぶぷ])$"_s);
    // The nouns are the exceptions to the predicates: あした ends like a past tense, yet it is listed
    // and so becomes あしただ with だ. 食べた stays as it is.
    if (text.contains(predicate) && !text.contains(noun)) return text;
    return text.contains(open) ? QString() : text + link;
}

static QString ClauseOf(const QString &text, qsizetype least)
{
    static const Pattern asked(u"(?:なさい|ください|なよ|しよ|[べけせめれねえ]よ|[しいろこよ]よう|[いろこ]う|(?<![だるう]っ)て"
                               "|で)[ね〜ー。！…]*$"_s),
        // Questions, greetings, what is about him or too grave to repeat.
        notTold(u"？|[何誰]|なに|なん(?!だ|て|か|と)|どう|どこ|いつ(?!も)|だれ|どっち|どれ|どの|どんな|いくつ|なぜ"
                "|オル|イベ|あなた|きみ|君|あんた|そっち|それ|そう|そこ|そんな|こそ|ありがと|おはよ|おやすみ"
                "|ただいま|おかえり|ごめん|また(?:ね|明日|あした|あとで)|じゃあね|いただきます|ごちそう|おつかれ"
                "|お疲れ|よろし|おめでと|だいじょ|大丈夫|はい|うん|いい[よね]|かわいい|かっこ|えらい|やさし|優し"
                "|ずるい|ひどい|うまいこと|好き|すき|嘘|うそ|なるほど|たしか|確か|まじ|ほんと$|死|殺|消え"
                "|^(?:[こそあ]の|お?[昼朝夜晩]$|今?[夜朝]$)|ほしい$|[るうくすつむぶぐ]な$|[「」『』（）()]"_s);
    // Requests are looked for before Bare, which would hide them: 行くなよ would lose なよ and come out
    // as 行く, the opposite.
    const QString bare = text.contains(asked) ? QString() : Bare(text, Longest);
    return bare.size() < least || bare.contains(notTold) ? QString() : Closed(bare, u'な').replace(u"うちの"_s, u"きみのとこの"_s);
}

QStringList SentencesOf(const QString &text)
{
    // The first alternative only looks back, so the mark stays at the end of its sentence, where
    // the callers look for ？. Line breaks, laughs, spaces and emoji are lost in the split, but 笑顔
    // stays whole.
    static const Pattern end(u"(?<=[。！？!?…])|\\n|笑+(?![顔うっいえわ])|[wｗ]+(?![a-z])|[ 　]"
                             "|(?<=〜)(?=[^〜ー！？!?。、…笑wｗ])|[\\x{1F300}-\\x{1FAFF}✨❤♡♪☀-➿]+"_s);
    return text.split(end);
}

static QStringList ClausesOf(const QString &sentence)
{
    // The comma is lost, while のに, けど and ので stay with the clause that they end.
    static const Pattern clauses(u"、|(?<=のに)(?!は)|(?<=けど)(?!も)|(?<=ので)"_s);
    return sentence.split(clauses);
}

QString Told(const QString &text, qsizetype least)
{
    // Searched from the end, so the latest clause that will do wins. 今日は疲れた。明日は休み？ skips the
    // question and gives 疲れた, if `least` is 3 or lower. `least` has to be 1 or more, or an empty
    // rest would come back as a lone な.
    const QStringList sentences = SentencesOf(text);
    for (auto sentence = sentences.rbegin(); sentence != sentences.rend(); ++sentence) {
        if (sentence->endsWith(u'？')) continue;
        const QStringList parts = ClausesOf(*sentence);
        for (auto part = parts.rbegin(); part != parts.rend(); ++part)
            if (const QString clause = ClauseOf(*part, least); !clause.isEmpty()) return clause;
    }
    return {};
}

static QString LastQuestion(const QString &text)
{
    // Two characters have to stand before the mark, so a mere え？ is passed over.
    const QStringList questions = SentencesOf(text).filter(Pattern(u"..？$"_s));
    return questions.isEmpty() ? QString() : questions.last();
}

static QString WithoutHim(QString text)
{
    static const Pattern him(u"(?:オル|イベ|あなた|きみ|君|そっち)(?:くん|さん|ちゃん)?(?:って|[はもがの])?"_s);
    return text.remove(him);
}

QString Question(const QString &text)
{
    static const Pattern aside(u"^(?:え|ねえ?|あの?ね?|で|そういえば|ところで|じゃあ?|それで|ちなみに|へえ|うん|あ|てか"
                               "|もしかして|ひょっとして|[、…。！])+(?=.{2})"_s),
        marks(u"[？！…〜ー]+$"_s);
    // The address goes before the aside, which is only matched at the start. ねえ、君は猫派？ becomes
    // ねえ、猫派 and then 猫派.
    return WithoutHim(LastQuestion(text).remove(marks).trimmed()).remove(aside);
}

QString Affirmed(const QString &text)
{
    // What no yes answers: a question word, or a doubt of herself or of him.
    static const Pattern noYes(u"[何誰]|なに|なん(?!だ)|どう|どこ|いつ(?!も)|だれ|どっち|どれ|どの|どんな|いくつ|いくら|なぜ"
                               "|それとも|どちら|[わ私]たし|私|あたし|うち|ないでしょ|聞いて|怒|嘘|うそ|ほんと|本当|本気|大丈夫"
                               "|だいじょ|変[なか]?$|おかし|太っ|だめ|ダメ|嫌|きらい|飽き|重い|別れ|浮気|迷惑|ばか|バカ|ひど"
                               "|うるさ|つまら|忘れ|死|殺|好きな|お気に入り|おすすめ|[「」『』（）()]|[はがもをにとで]$"_s),
        marks(u"[？！]+$"_s);
    const QStringList sentences = SentencesOf(text);
    // With two or more questions a yes would not tell which one it means.
    const bool isChoice = std::ranges::count_if(sentences, [](auto &one) { return one.endsWith(u'？'); }) > 1;
    // Without any question the clause is empty, and the check of the shortest length below gives
    // an empty result.
    const QString clause = ClausesOf(LastQuestion(text).remove(marks)).last();
    if (isChoice || clause.contains(noYes)) return {};
    const QString bare = Bare(WithoutHim(clause), LongestYes);
    // Tested again because stripping gives the clause a new end, and some of the patterns look
    // only there. 明日は休み？ passes both tests and becomes 明日は休みだ.
    return bare.size() < ShortestYes || bare.contains(noYes) ? QString() : Closed(bare, u'だ');
}

} // namespace Sandbox
