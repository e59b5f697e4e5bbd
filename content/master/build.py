#!/usr/bin/env python3
"""Checks the tables and makes the server's documents of them:  build.py OUTPUT

  OUTPUT/master.json         the reply of "/master/list" without its common block
  OUTPUT/master_story.json   the reply of "/master/story" without its common block

The version inside changes whenever a row does.
"""
import datetime
import hashlib
import json
import pathlib
import sys

import check
from tables import SCHEMA, STORIES, Tables

JAPAN = datetime.timezone(datetime.timedelta(hours=9))


def text_of(value):
    return json.dumps(value, ensure_ascii=False, separators=(",", ":"))


def schedules(tables):
    """What he says changes with the day: each further text of a slot is a row of its own for the same hours."""
    more = tables.schedule_texts
    for number in range(1 + max(map(len, more.values()))):
        for slot in tables["mst_boyfriend_schedules"]:
            texts = [slot["text"], *more.get(str(slot["id"]), [])]
            if number < len(texts):
                yield slot | {"id": 1000 * number + slot["id"], "text": texts[number]}


def documents(tables):
    master = {table: tables[table] for table in SCHEMA if table not in STORIES}
    master["mst_boyfriend_schedules"] = list(schedules(tables))
    stories = {table: tables[table] for table in STORIES}
    version = hashlib.sha256(text_of(master | stories).encode()).hexdigest()[:12]
    latest = max(row["updated_at"] for rows in stories.values() for row in rows)
    updated_at = int(datetime.datetime.fromisoformat(latest).replace(tzinfo=JAPAN).timestamp())
    return {
        "master.json": {"data": {"version": version, "master": master}},
        "master_story.json": {"data": {"master": stories | {"story_updated_at": updated_at}}},
    }


def main():
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    tables = Tables()
    faults = check.faults(tables)
    if faults:
        sys.exit("The master data has faults:\n" + "\n".join(faults))
    output = pathlib.Path(sys.argv[1])
    output.mkdir(parents=True, exist_ok=True)
    for name, document in documents(tables).items():
        (output / name).write_text(text_of(document), "utf-8")


if __name__ == "__main__":
    main()
