#!/usr/bin/env python3
"""add.py FILE...   brings groups that somebody has written into the tables and the lessons. One JSON object a line:
{"id": "his_shoe_size", "topic": "asks_who_he_is", "said": ["足のサイズは？", ...], "oru": ["27だよ！ | why よく歩くから | laugh 大きい？"], "ibe": [...]}
`said`: what she writes, 15 to 25 ways; `oru`, `ibe`: his answers, parts parted by " / ", then ways to go on behind " | " (../README.md). A
group that exists gets the messages, and with "replace": true the new answers in place of its old ones. Run ../ears/topics.py afterwards."""
import json, pathlib, sys
from reader import HERE, MOMENT, WAYS

EARS = HERE.parent / "ears"


def line(text):
    first, *ways = text.split(" | ")
    parts = first.split(" / ")
    for way in ways:
        assert way.split(" ")[0] in WAYS, text
        parts += way.split(" / ")
    return [part.strip() for part in parts]


def spelt(table):
    """A group a line, and each of its lines."""

    def row(group):
        if "lines" not in group:
            return " " + short(group)
        head = short({key: value for key, value in group.items() if key != "lines"})[:-1]
        lines = ",\n".join("  " + json.dumps(line, ensure_ascii=False) for line in group["lines"])
        return f' {head},"lines":[\n{lines}]}}'

    def short(value):
        return json.dumps(value, ensure_ascii=False, separators=(",", ":"))

    lists = {name: rows for name, rows in table.items() if isinstance(rows, list)}
    ends = {name: "]" if name in ("words", "claims") else "\n]" for name in lists}
    parts = [f'"{name}":[\n' + ",\n".join(map(row, rows)) + ends[name] for name, rows in lists.items()]
    return f'{{"boyfriend":{table["boyfriend"]},"typing":{table["typing"]},\n' + ",\n".join(parts) + "}\n"


tables = {who: json.loads((HERE / f"{who}.json").read_text("utf-8")) for who in ("oru", "ibe")}
topics = [row.split("\t") for row in (EARS / "topics.tsv").read_text("utf-8").rstrip("\n").split("\n")]
said = (EARS / "said.tsv").read_text("utf-8").rstrip("\n").split("\n")
known = {row.split("\t")[2] for row in said[1:]}
for file in sys.argv[1:]:
    for group in map(json.loads, filter(str.strip, pathlib.Path(file).read_text("utf-8").split("\n"))):
        name = group["id"]
        if not any(name in row[1].split(" ") for row in topics[1:]):
            next(row for row in topics[1:] if row[0] == group["topic"])[1] += f" {name}"
        said += [f"light\t{name}\t{text}" for text in dict.fromkeys(group["said"]) if text not in known]
        known.update(group["said"])
        for who, table in tables.items():
            lines = list(map(line, group[who]))
            same = [one for one in table["normal"] if one["id"] == name and one["on"] == "message"]
            if lines and not same:
                table["normal"].append({"id": name, "on": "message", "lines": lines})
            for one in same if lines and group.get("replace") else ():
                if not one.keys() & MOMENT:
                    one["lines"] = lines
for who, table in tables.items():
    (HERE / f"{who}.json").write_text(spelt(table), "utf-8")
(EARS / "topics.tsv").write_text("\n".join(map("\t".join, topics)) + "\n", "utf-8")
(EARS / "said.tsv").write_text("\n".join(said) + "\n", "utf-8")
