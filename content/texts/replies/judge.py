#!/usr/bin/env python3
"""judge.py NAME begin N   begins N talks, with each man in turn
judge.py NAME < LINES    a turn: `talk|marks|her next message` for each. Prints all that he could answer (a, b, c ...).
judge.py --lessons FILE...   adds finished ones (build/judged/*.jsonl) to ../ears/moments.jsonl

So that somebody who writes as she would can judge many answers at once. Marks: `c2 a1` (2 = on the point, 1 = passable, the others are
beside it). The one with a star is what he says; she goes on from there. `-` ends a talk."""
import hashlib, json, pathlib, pickle, random, re, sys
from reader import LEAD, MOMENT, WAYS, ANSWERING, TELLING, Book, his, last_words, parts_of, said, spoken
from told import affirmed, told
from train import KEY_WORD

MOST = 16  # that are marked at once
ROOT = pathlib.Path(__file__).resolve().parents[3]
FOLDER = ROOT / "build/judged"
books = {who: Book(who) for who in ("oru", "ibe")}


def remembered(who, book):
    """Keeps what takes him seconds to learn at every turn."""
    kept = FOLDER / f"{who}.{hashlib.sha256(repr((book.banter, his().senses[:99])).encode()).hexdigest()[:16]}"
    if kept.is_file():
        book.anywhere = pickle.loads(kept.read_bytes())
    else:
        kept.write_bytes(pickle.dumps(book.anywhere))


def options(book, text, line, ways):
    """What the game would weigh, and what it would say first: [what it is, his words, his line, the ways in which he has gone on from
    it, what she may write there]"""
    text = text.replace("?", "？").replace("!", "！")
    last, tree = last_words((None, line, ways)), parts_of(line)
    hers = told(text, ANSWERING if last.endswith("？") else TELLING)
    found = {}
    for worth, subject, way in book.weighed(text, (None, line, ways)):
        rows = []
        if way == "banter":
            words, rest = subject, (line, [*ways, subject])
        elif way == "anywhere":
            words, rest = subject, (subject.split(" / "), [])
        elif way in WAYS:
            words, rest = spoken(tree[way]).replace("{hers}", hers), (line, [*ways, way])
        else:
            group = book.known.get(subject) or next((topic for topic in book.lists["topics"] if topic["id"] == subject), None)
            if way:
                group = book.subjects(LEAD.sub("", text))[1] if way == "told" else book.echoes[way]
            if not group:  # something vague, which is never on the point
                continue
            match = "match" in group and book.matches(group["match"], text)
            shared = [len({*KEY_WORD.findall(text)} & {*KEY_WORD.findall(words)}) for words in said(group)]
            known = [(words, spoken(parts_of(line)[""]) in book.banter) for line, words in zip(group["lines"], shared)]
            one = random.choice([line for line, worth in zip(group["lines"], known) if worth == max(known)])
            words = spoken(parts_of(one)[""]).replace("{hers}", affirmed(text) if way == "affirm" else hers)
            words, rest = words.replace("{1}", match[1] or "" if match and match.groups() else ""), (one, [])
        if way in ("banter", "anywhere"):
            rows = [hers for kind, hers, answer in book.prepared(text, (None, line, ways)) if answer == subject][0]
        what = f"follow/{way}" if way in WAYS else way or f"group/{subject}"
        if worth > found.get(words, (-99,))[0]:
            found[words] = worth, what, words, *rest, rows
    first, *others = sorted(found.values(), key=lambda one: -one[0])[:MOST]
    random.shuffle(others)
    return [one[1:] for one in (first, *others)]


def begin(count):
    talks = {}
    for number in range(1, count + 1):
        who = ("oru", "ibe")[number % 2]
        lines = [
            line for group in books[who].lists["normal"] if group["on"] == "talk" and not group.keys() & MOMENT for line in group["lines"]
        ]
        line = random.choice(lines) if number % 3 else []
        talks[number] = {"who": who, "line": line, "ways": []}
        print(number, who, spoken(parts_of(line)[""]))
    return talks


def judged(talk, marks):
    """Lets him say the first, and returns the moment."""
    marks = {letter: int(mark) for letter, mark in re.findall("([a-t]) *([12])", marks)}
    last = last_words((None, talk["line"], talk["ways"]))
    answers = [[what, marks.get(chr(97 + i), 0), words, rows] for i, (what, words, _, _, rows) in enumerate(talk["open"])]
    talk["line"], talk["ways"] = talk["open"][0][2:4]
    return {
        "who": talk["who"],
        "his": last,
        "hers": talk["hers"],
        "answers": [row if row[3] else row[: 2 + row[0].startswith("follow")] for row in answers],
    }


def turn(talks, log):
    for row in filter(str.strip, sys.stdin):
        number, marks, hers = (cell.strip() for cell in row.split("|", 2))
        talk = talks[number]
        if "open" in talk:
            print(json.dumps(judged(talk, marks), ensure_ascii=False), file=log)
            del talk["open"]
        if hers != "-":
            talk["hers"], talk["open"] = hers, options(books[talk["who"]], hers, talk["line"], talk["ways"])
            print(number, hers, *(f"\n {chr(97 + i)}{' *'[i == 0]}{words}" for i, (_, words, *_) in enumerate(talk["open"])))


if sys.argv[1] == "--lessons":
    with (ROOT / "content/texts/ears/moments.jsonl").open("a") as out:
        out.writelines(pathlib.Path(file).read_text("utf-8") for file in sys.argv[2:])
else:
    FOLDER.mkdir(parents=True, exist_ok=True)
    for who, book in books.items():
        remembered(who, book)
    state = FOLDER / f"{sys.argv[1]}.json"
    if sys.argv[2:]:
        talks = begin(int(sys.argv[3]))
    else:
        talks = json.loads(state.read_text("utf-8"))
        with (FOLDER / f"{sys.argv[1]}.jsonl").open("a") as log:
            turn(talks, log)
    state.write_text(json.dumps(talks, ensure_ascii=False), "utf-8")
