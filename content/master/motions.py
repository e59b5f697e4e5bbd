"""Checks what the characters do all day: recorded segments make demos, and demos fill a slot without a jump."""
import json
import pathlib

RECORDED = pathlib.Path(__file__).resolve().parent.parent / "rooms/tables"
OWNERS = {1: ("oru", "cat"), 2: ("ibe", "chinchilla")}
AWAY = "away"  # a demo without motion: nobody is in the room


def numbers(text):
    return [int(part) for part in text.split(",")]


def joins(steps):
    """Each step begins in the pose in which the last one ended; steps are pairs of poses."""
    return all(before[1] == after[0] for before, after in zip(steps, steps[1:]))


def demo_faults(tables, who, recorded, poses):
    for row in tables[f"mst_{who}_timelines"]:
        segment = recorded.get(row["id"])
        if not segment or (row["start"], row["end"]) != (segment["start"], segment["end"]):
            yield f"mst_{who}_timelines {row['id']} differs from the recorded motion"
    for row in tables[f"mst_{who}_charademos"]:
        name = f"mst_{who}_charademos {row['id']}"
        segments = numbers(row["timeline_number"])
        if segments[-1] == 0:  # the end of the sequence, which may be written out
            segments.pop()
        if not segments:
            poses[row["id"]] = (AWAY, AWAY)
            continue
        unknown = [id for id in segments if not tables.find(f"mst_{who}_timelines", id)]
        if unknown:
            yield f"{name} names segments that do not exist: {unknown}"
            continue
        steps = [(recorded[id]["from"], recorded[id]["to"]) for id in segments]
        poses[row["id"]] = (steps[0][0], steps[-1][1])
        if not joins(steps):
            yield f"{name}: its segments do not join"
        loop = row["repeat_playback_timeline_number"]
        if loop:
            first, last = recorded[numbers(loop)[0]], recorded[numbers(loop)[-1]]
            if f",{loop}," not in f",{row['timeline_number']}," or first["from"] != last["to"]:
                yield f"{name}: the part {loop} cannot be repeated"


def faults(tables):
    for boyfriend, owners in OWNERS.items():
        poses = {who: {} for who in owners}
        for who in owners:
            recorded = {row["id"]: row for row in json.loads((RECORDED / f"{who}_timelines.json").read_text("utf-8"))}
            yield from demo_faults(tables, who, recorded, poses[who])
        him, pet = (poses[who] for who in owners)
        for day in ("weekday", "holiday"):
            slots = tables.all("mst_boyfriend_schedules", mst_boyfriend_id=boyfriend, condition=day)
            times = [(slot["start_at"], slot["end_at"]) for slot in slots]
            if not slots or times[0][0] != "00:00:00" or times[-1][1] != "24:00:00" or not joins(times):
                yield f"mst_boyfriend_schedules: the {day} of boyfriend {boyfriend} has a gap"
            for slot in slots:
                if not tables.schedule_texts.get(str(slot["id"])):
                    yield f"schedule_texts: slot {slot['id']} has only one text, the same each day"
                if int(slot["pet_chara_demo_number"]) not in pet:
                    yield f"mst_boyfriend_schedules {slot['id']} names a demo of the pet that does not exist"
                for field in ("chara_demo_number", "return_chara_demo_number"):
                    demos = numbers(slot[field])
                    if not set(demos) <= him.keys() or not joins([him[id] for id in demos]):
                        yield f"mst_boyfriend_schedules {slot['id']}: its {field} does not exist or does not join"
