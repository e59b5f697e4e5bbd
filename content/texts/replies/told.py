"""What she told him last, as a clause that んだ, の or のか can follow, so that he can take it up: "マフラー編んでるけど、幅が台形なの笑"
-> "幅が台形な". Cuts as sandbox/chat/Told.cpp does; told.tsv holds examples for both."""
import re

ENDS = re.compile(r"(?<=[。！？!?…])|\n|笑+(?![顔うっいえわ])|[wｗ]+(?![a-z])|[ 　]|(?<=〜)(?=[^〜ー！？!?。、…笑wｗ])|[\U0001F300-\U0001FAFF✨❤♡♪☀-➿]+")
CLAUSES = re.compile("、|(?<=のに)(?!は)|(?<=けど)(?!も)|(?<=ので)")
# Questions, requests, greetings, what is about him or too grave to repeat.
NOT_TOLD = re.compile(
    "？|[何誰]|なに|なん(?!だ|て|か|と)|どう|どこ|いつ(?!も)|だれ|どっち|どれ|どの|どんな|いくつ|なぜ|オル|イベ|あなた|きみ|君|あんた|そっち|それ|そう|そこ|そんな|こそ"
    "|ありがと|おはよ|おやすみ|ただいま|おかえり|ごめん|また(?:ね|明日|あした|あとで)|じゃあね|いただきます|ごちそう|おつかれ|お疲れ|よろし|おめでと|だいじょ|大丈夫|はい|うん|いい[よね]"
    "|かわいい|かっこ|えらい|やさし|優し|ずるい|ひどい|うまいこと|好き|すき|嘘|うそ|なるほど|たしか|確か|まじ|ほんと$|死|殺|消え|^(?:[こそあ]の|お?[昼朝夜晩]$|今?[夜朝]$)|ほしい$|[るうくすつむぶぐ]な$|[「」『』（）()]"
)
ASKED = re.compile("(?:なさい|ください|なよ|しよ|[べけせめれねえ]よ|[しいろこよ]よう|[いろこ]う|(?<![だるう]っ)て|で)[ね〜ー。！…]*$")
LEAD = re.compile(
    "^(?:あのね?|ねえ?|なんか|でも|てか|っていうか|で(?![きる])|あと(?!で)|だから|じゃあ?|やっぱり?|ちなみに|そういえば|そしたら|さっきも?|今日[もはの]?|きょう[もは]?|昨日[もはの]?|きのう[もは]?"
    "|今(?![夜度年月週朝回日後])|いま(?!い|だに)|もう|実は|じつは|たぶん|ほんとに?は?|結局|しかも|まあ|いや(?!な)|ほら|えっと"
    "|(?:[私俺]|わたし|あたし|うち(?![わの]))(?!たち|ら)(?:なんか|って|[はがもの])?)+"
)
TAIL = re.compile(
    "(?:(?<=[るうくすつむぶぐいたな])んだ|(?<=[るうくすつむぶぐいたな])んです|(?<![一-龠々]ん)(?<![ろらのよし]ん)(?<![みりち]こん)だ|です)?"
    "(?:よね?|ねえ?|ねぇ|もん|っけ|けど|なの|(?<=[るうくすつむぶぐいただんの])(?:わあ?|さ|ぞ|ぜ|な[ぁあ]?|から|し|が|の)|(?<=よ)な[ぁあ]?|(?<=[るうすつぬむぶぐただない])って)+$"
    "|(?<=[るうくすつむぶぐいたな])んだ$|(?<=[るうくすつむぶぐいたな])んです$|(?<![一-龠々]ん)(?<![ろらのよし]ん)(?<![みりち]こん)だ$|です$|かも$|かな$|と思う$|気がする$"
    "|(?<=[ぁ-ん一-龠])[ぁぃぅぇぉっー]$|[、。！〜…]$"
)
# A noun would need "な".
NOUN = re.compile(
    "(?:みたい|おそろい|きれい|きらい|[くぐ]らい|[匂臭笑違願思占嫌扱祝習洗払戦使合勢舞迷伝狙疑誘]い|お?[昼よは]る|また|あした|うた|ふた|かた|ぶた|まだ|やつ|はず|[一二三四五六七八九0-9]つ|([ぁ-ん]{2})\\1)$"
)
PREDICATE = re.compile(
    "(?:[っいしえけげせてねべめれちぎきにびみりじ一-龠々]た|んだ|だった|かった|る|(?:[一-龠々]|ちゃ|じゃ|[らあまかた])う|(?:[行書聞歩焼泣働置引続描咲開拭吹動弾着届]|て|と|い|つ)く|[一-龠々][すむぶぐ]"
    "|[立待打持勝育経]つ|[しなたかるよいさむごろきつくわもどうぶやじずまお一-龠々]い)$"
)
OPEN = re.compile(
    "(?:[てでにをはがもとへやばかよの]|から|まで|たり|[たな]ら|ながら|しか|ください|なさい|ます|ません|ました|のこと|って|じゃ|[んか]い|ばい|じゃん|でしょう?|やろ|ねん|へん|んな|れん|らん"
    "|[一-龠々][こそとのぼもろう]|しよう?|こう|[えけげせてねべめれ]|[うくすつぬふむゆぐずづぶぷ])$"
)
PHRASE = re.compile("(?<=[一-龠々ァ-ヶー][はがもにでをとや])(?=[一-龠々ァ-ヶ])")  # where a long clause may begin
# What no yes answers: a question word, or a doubt of herself or of him.
NO_YES = re.compile(
    "[何誰]|なに|なん(?!だ)|どう|どこ|いつ(?!も)|だれ|どっち|どれ|どの|どんな|いくつ|いくら|なぜ|それとも|どちら|[わ私]たし|私|あたし|うち|ないでしょ|聞いて|怒|嘘|うそ|ほんと|本当|本気|大丈夫|だいじょ"
    "|変[なか]?$|おかし|太っ|だめ|ダメ|嫌|きらい|飽き|重い|別れ|浮気|迷惑|ばか|バカ|ひど|うるさ|つまら|忘れ|死|殺|好きな|お気に入り|おすすめ|[「」『』（）()]|[はがもをにとで]$"
)
ASIDE = re.compile("^(?:え|ねえ?|あの?ね?|で|そういえば|ところで|じゃあ?|それで|ちなみに|へえ|うん|あ|てか|もしかして|ひょっとして|[、…。！])+(?=.{2})")
HIM = re.compile("(?:オル|イベ|あなた|きみ|君|そっち)(?:くん|さん|ちゃん)?(?:って|[はもがの])?")
LONGEST, SHORTEST, LONGEST_YES, SHORTEST_YES = 16, 4, 12, 2


def bare(text, longest):
    """Without what leads to it, what it ends with, and the first phrases of a long one."""
    text = LEAD.sub("", text.strip())
    while (shorter := TAIL.sub("", text)) != text:
        text = shorter
    if len(text) > longest:
        text = next((text[cut.start() :] for cut in PHRASE.finditer(text) if len(text) - cut.start() <= longest), "")
    return "" if re.match("[はがもをにでのとっ、]|より", text) else text


def closed(text, link):
    """`link` makes a predicate of a noun. Empty when the clause is left open."""
    if PREDICATE.search(text) and not NOUN.search(text):
        return text
    return "" if OPEN.search(text) else text + link


def clause(text, least):
    text = "" if ASKED.search(text) else bare(text, LONGEST)
    return "" if len(text) < least or NOT_TOLD.search(text) else closed(text, "な").replace("うちの", "きみのとこの")


def told(text, least=SHORTEST):
    """Empty when she told him nothing that he could repeat."""
    for sentence in reversed(ENDS.split(text)):
        if not sentence.endswith("？"):
            for part in reversed(CLAUSES.split(sentence)):
                if found := clause(part, least):
                    return found
    return ""


def last_question(text):
    return next((sentence for sentence in reversed(ENDS.split(text)) if sentence.endswith("？") and len(sentence) > 2), "")


def question(text):
    """Her last question without his name and what leads to it, or nothing."""
    return ASIDE.sub("", HIM.sub("", last_question(text).rstrip("？！…〜ー").strip()))


def affirmed(text):
    """Her last question as his yes, for よ to follow: "免許って持ってるんだっけ？" -> "持ってる". Empty when a yes would not answer it."""
    is_choice = sum(sentence.endswith("？") for sentence in ENDS.split(text)) > 1
    text = CLAUSES.split(last_question(text).rstrip("？！"))[-1]
    if is_choice or NO_YES.search(text):
        return ""
    text = bare(HIM.sub("", text), LONGEST_YES)
    return "" if len(text) < SHORTEST_YES or NO_YES.search(text) else closed(text, "だ")
