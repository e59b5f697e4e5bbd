#!/usr/bin/env python3
"""Checks the master data: fields, references, the rules that the game relies on, and that every picture, sound and
chapter exists that a row names.  check.py [FOLDER WITH THE TABLES]

Prints each fault and ends with 1 when there is one. Plain Python.
"""
import re
import sys

import assets
import motions
from tables import SCHEMA, STORIES, Tables

ITEM_TYPES = set("chain ring free_love love subscription billing_item bf_present boyfriend_present cat_food cc_food".split()) | {
    f"{who}_{kind}" for who in ("oru", "ibe") for kind in "ar_material stamp voice voice_still story_unlock_key".split()
}
MISSION_TYPES = set(
    "vuro stamp itemuse itembuy itembuypet info boyfriend anniversary secret trophy messagealbum videoalbum stillalbum"
    " otheralbum petcamera petitemuse twitter mainstory substory".split()
)
EDITORS = {("text", ""), ("dram", "time"), ("dram", "enum"), ("dram", "date"), ("map_or_web", ""), ("checkbox", "")}
DATE_TIME = r"\d{4}-\d\d-\d\d \d\d:\d\d:\d\d"
CLOCK = r"([01]\d|2[0-3]):[0-5]\d:[0-5]\d"

# Field: the table that it points to. Where 0 is allowed it means none.
REFERENCES = {
    "mst_reward_id": "mst_rewards",
    "substitute_reward_id": "mst_rewards",
    "first_reward_id": "mst_rewards",
    "continuation_reward_id": "mst_rewards",
    "mst_item_id": "mst_items",
    "mst_boyfriend_id": "mst_boyfriends",
    "mst_unlock_id": "mst_unlocks",
    "mst_unlock_id_1": "mst_unlocks",
    "mst_unlock_id_2": "mst_unlocks",
    "mst_login_bonus_id": "mst_login_bonuses",
    "mst_exchange_item_id": "mst_exchange_items",
    "mst_stamp_group_id": "mst_stamp_groups",
    "mst_trigger_id": "mst_triggers",
    "mst_gacha_id": "mst_gachas",
    "mst_todays_word_id": "mst_todays_words",
    "mst_main_story_id": "mst_main_stories",
}
MAY_BE_NONE = {"first_reward_id", "continuation_reward_id", "mst_unlock_id", "mst_unlock_id_1", "mst_unlock_id_2"}
MAY_BE_NONE_IN = {("mst_room_objects", "mst_item_id"), ("mst_exchange_items", "mst_boyfriend_id")}


def rows(tables):
    files = {path.stem for path in tables.folder.glob("mst_*.json")}
    if files != set(SCHEMA) - set(STORIES):
        yield f"the table files differ from the known ones: {sorted(files ^ (set(SCHEMA) - set(STORIES)))}"
    for table, fields in SCHEMA.items():
        ids = [row.get("id", 0) for row in tables[table]]
        if not ids or len(ids) != len(set(ids)) or min(ids) < 1:
            yield f"{table} needs rows, with ids that are unique and above 0"
        for row in tables[table]:
            name = f"{table} {row.get('id')}"
            if list(row) != list(fields):
                yield f"{name}: its fields differ from {', '.join(fields)}"
                continue
            for field, is_text in fields.items():
                value = row[field]
                if is_text:
                    fits = value is None or isinstance(value, str) and "\ufffd" not in value and "TODO" not in value
                else:
                    fits = type(value) is int and -(2**31) <= value < 2**31
                is_date = field.endswith(("_at", "_date")) and table != "mst_boyfriend_schedules"
                if not fits or is_text and is_date and value and not re.fullmatch(DATE_TIME, value):
                    yield f"{name}: {field} cannot be {value!r}"


def references(tables):
    for table, fields in SCHEMA.items():
        for field in REFERENCES.keys() & fields.keys():
            may_be_none = field in MAY_BE_NONE or (table, field) in MAY_BE_NONE_IN
            for row in tables[table]:
                if not tables.find(REFERENCES[field], row[field]) and not (may_be_none and row[field] == 0):
                    yield f"{table} {row['id']}: {field} {row[field]} names no row of {REFERENCES[field]}"


def items(tables):
    if {row["type"] for row in tables["mst_items"]} != ITEM_TYPES:
        yield "mst_items: every known type of item is wanted, and no other"
    if [tables.find("mst_items", id)["type"] for id in (13, 14)] != ["chain", "ring"]:
        yield "mst_items 13 and 14 must be chain and ring: the story list shows their pictures"
    for food in ("cat_food", "cc_food"):
        if {row["param2"] for row in tables.all("mst_items", type=food)} != {0, 1}:
            yield f"mst_items: {food} needs a plain and a special one"
    for row in tables["mst_rewards"]:
        if not tables.lines(row["id"]) or "{" in row["title"] + row["detail"]:
            yield f"mst_rewards {row['id']} needs a line in mst_reward_details, and no braces in its texts"
    for table in ("mst_reward_details", "mst_exchange_item_details"):
        yield from (f"{table} {row['id']} gives nothing" for row in tables[table] if row["number"] < 1)


def login_bonuses(tables):
    if {row["type"] for row in tables["mst_login_bonuses"]} != {0, 1}:
        yield "mst_login_bonuses: a regular and an event one are wanted"
    for bonus in tables["mst_login_bonuses"]:
        days = tables.all("mst_login_bonus_details", mst_login_bonus_id=bonus["id"])
        if [day["bonus_order"] for day in days] != list(range(1, len(days) + 1)) or not 1 <= len(days) <= 10:
            yield f"mst_login_bonuses {bonus['id']}: one to ten days are wanted, in their order"
        for day in days:
            if tables.is_gift(tables.lines(day["mst_reward_id"])[0]["mst_item_id"]):
                yield f"mst_login_bonus_details {day['id']} shows a kind of gift, which has no picture of its own"


def offers(tables):
    first_items, all_types = [], set()
    for offer in tables["mst_exchange_items"]:
        given = [line["mst_item_id"] for line in tables.all("mst_exchange_item_details", mst_exchange_item_id=offer["id"])]
        first_items += given[:1]
        all_types |= {tables.find("mst_items", item)["type"] for item in given}
        if not given or offer["love"] < 1 or offer["free_love"] not in (0, offer["love"]) or offer["type"] not in ("present", "pet_food"):
            yield f"mst_exchange_items {offer['id']} needs an item, a price (free love: the same or 0) and a page of the store"
    if not {"cat_food", "cc_food"} <= all_types or len(first_items) == len(set(first_items)):
        yield "mst_exchange_items: food for each pet is wanted, and two offers of one item"


def chat(tables):
    if sorted(row["subscribe_status"] for row in tables["mst_subscriptions"]) != [0, 1, 2, 3]:
        yield "mst_subscriptions: one row for each status from 0 to 3 is wanted"
    for row in tables["mst_subscriptions"]:
        if row["cool_down_time"] < 1 or row["chats_limits"] < 1:
            yield f"mst_subscriptions {row['id']} needs a cool_down_time and chats_limits above 0"
    if [(row["id"], row["price"] > 0) for row in tables["mst_chat_count_recoveries"]] != [(1, False), (2, True)]:
        yield "mst_chat_count_recoveries: 1 for nothing and 2 for a price are wanted"
    for group, boyfriend in ((1, 1), (5, 2)):
        if tables.find("mst_stamp_groups", group)["mst_boyfriend_id"] != boyfriend:
            yield f"mst_stamp_groups {group} is what boyfriend {boyfriend} starts with"
    for stamp in tables["mst_stamps"]:
        group = tables.find("mst_stamp_groups", stamp["mst_stamp_group_id"])
        if not stamp["title"].startswith(f"stamp_{group['mst_boyfriend_id']:02d}_{group['id']:02d}_"):
            yield f"mst_stamps {stamp['id']}: {stamp['title']} is not named after its group"


def gifts(tables):
    rarities = sorted(row["rarity"] for row in tables["mst_gacha_rarities"])
    if rarities != list(range(len(rarities))):
        yield "mst_gacha_rarities: rarities count from 0 without a gap"
    for gift in tables["mst_gachas"]:
        draws = tables.all("mst_gacha_lotteries", mst_gacha_id=gift["id"])
        if sum(draw["lottery_count"] for draw in draws) not in (1, 10):
            yield f"mst_gachas {gift['id']} has to give 1 or 10 things"
        for other in tables.all("mst_gachas", mst_boyfriend_id=gift["mst_boyfriend_id"], type=gift["type"]):
            same = [draw["lottery_id"] for draw in tables.all("mst_gacha_lotteries", mst_gacha_id=other["id"])]
            if other["cost"] > gift["cost"] and same == [draw["lottery_id"] for draw in draws]:
                yield f"mst_gachas {other['id']} costs more than {gift['id']} for the same draw"
        for draw in draws:
            weights = tables.all("mst_gacha_rarity_lotteries", lottery_id=draw["lottery_id"])
            if sum(row["weight"] for row in weights) != 100:
                yield f"mst_gacha_rarity_lotteries: lottery {draw['lottery_id']} does not add up to 100"
            for rarity in (row["rarity"] for row in weights):
                rewards = tables.all("mst_gacha_rewards", gacha_group_id=gift["gacha_group_id"], rarity=rarity)
                if sum(row["weight"] for row in rewards) != 100:
                    yield f"mst_gacha_rewards: rarity {rarity} of group {gift['gacha_group_id']} does not add up to 100"


def missions(tables):
    if {row["mission_type"] for row in tables["mst_mission_details"]} != MISSION_TYPES:
        yield "mst_mission_details: every known mission type is wanted, and no other"
    for step in tables["mst_mission_details"]:
        if step["mission_achieve_count"] < 1:
            yield f"mst_mission_details {step['id']} needs a target above 0"
    for mission in tables["mst_missions"]:
        pool = tables.all("mst_mission_details", mission_choice_category_id=mission["mission_choice_category_id"])
        if not 1 <= mission["mission_num"] <= len(pool) or mission["mission_category"] == "event" and not mission["end_at"]:
            yield f"mst_missions {mission['id']} needs enough steps in its pool, and an event its end"


def words(tables):
    voiced = []
    for word_set in tables["mst_todays_words"]:
        own = tables.all("mst_todays_word_details", mst_todays_word_id=word_set["id"])
        voices = [word["voice_file_name"] for word in own if word["voice_file_name"]]
        voiced.append(bool(voices))
        if not own or [word["word_no"] for word in own] != list(range(1, len(own) + 1)):
            yield f"mst_todays_words {word_set['id']}: its words are numbered from 1 without a gap"
        if any(len(voice) < 5 for voice in voices) or len({voice[:-4] for voice in voices}) > 1:
            yield f"mst_todays_words {word_set['id']}: all its voices belong to one sheet"
    prices = {row["price"] > 0 for row in tables["mst_todays_words"]}
    if len(prices) < 2 or len(set(voiced)) < 2:
        yield "mst_todays_words: sets with and without a price, with and without a voice are wanted"


def memories(tables):
    if {row["anniversary_type"] for row in tables["mst_anniversaries"]} != {"meet", "go_out", "my_bday", "boyfriend_bday"}:
        yield "mst_anniversaries: every known type is wanted, and no other"
    if not tables.all("mst_unlocks", type="first_setting_profile_photo"):
        yield "mst_unlocks needs a condition for the first profile photo"
    for boyfriend in (1, 2):
        secrets = tables.all("mst_boyfriend_secrets", mst_boyfriend_id=boyfriend)
        voices = tables.all("mst_memory_voice_messages", mst_boyfriend_id=boyfriend)
        videos = tables.all("mst_memory_video_messages", mst_boyfriend_id=boyfriend)
        stills = tables.all("mst_memory_stills", mst_boyfriend_id=boyfriend)
        if {row["secret_type"] for row in secrets} != {"story", "chat"}:
            yield f"mst_boyfriend_secrets: boyfriend {boyfriend} needs some for each tab"
        if {row["voice_message_type"] for row in voices} != {"voice", "gift_voice"}:
            yield f"mst_memory_voice_messages: boyfriend {boyfriend} needs some for each tab"
        if not any(row["possessive_level"] == 3 for row in videos):
            yield f"mst_memory_video_messages: boyfriend {boyfriend} needs a series of three levels"
        if {row["still_type"] for row in stills} != {"main", "sub", "gift", "cross"}:
            yield f"mst_memory_stills: boyfriend {boyfriend} needs some for each tab"
    for voice in tables["mst_memory_voice_messages"]:
        if voice["mst_unlock_id_2"] and not voice["mst_unlock_id_1"]:
            yield f"mst_memory_voice_messages {voice['id']}: a second condition alone opens nothing"


def texts(tables):
    if len(tables["mst_tips"]) < 2 or [row["type"] for row in tables["mst_sns_shares"]] != ["twitter", "facebook", "mail"]:
        yield "mst_tips needs two rows, mst_sns_shares one for each of twitter, facebook and mail"
    for group in (1, 2):
        pages = tables.all("mst_tutorials", group_id=group)
        numbers = [page["paging_id"] for page in pages]
        if not pages or numbers != list(range(1, len(pages) + 1)) or not (pages[0]["disp_title"] and pages[0]["disp_text"]):
            yield f"mst_tutorials: the pages of group {group} stand in their order, the first with title and text"


def profile(tables):
    for boyfriend in (1, 2):
        first = 32 * (boyfriend - 1) + 1
        questions = tables.all("mst_ums", mst_boyfriend_id=boyfriend)
        keys = [row["question"] for row in questions]
        if [row["id"] for row in questions] != list(range(first, first + 32)) or len(set(keys)) != 32:
            yield f"mst_ums: boyfriend {boyfriend} asks 32 different questions with ids from {first}"
            continue
        if keys[:3] != ["lastName", "firstName", "birthday"] or "nickName" not in keys:
            yield f"mst_ums {first} to {first + 2} are lastName, firstName and birthday; nickName is among the others"
        if [row["question"] for row in questions if row["input_type"] == "map_or_web"] != ["homeArea", "companyArea"]:
            yield f"mst_ums: boyfriend {boyfriend} asks for homeArea and companyArea by map"
        if questions[10]["input_type"] != "checkbox":
            yield f"mst_ums {first + 10} asks for the days off"
        for row in questions:
            has_choices = row["input_type"] == "checkbox" or row["tag_type"] == "enum"
            if (row["input_type"], row["tag_type"]) not in EDITORS or bool(row["answer_enum"]) != has_choices or '"' in row["answer_enum"]:
                yield f"mst_ums {row['id']}: editor and choices do not fit"


def characters(tables):
    if [(row["id"], row["cap_name"]) for row in tables["mst_boyfriends"]] != [(1, "oru"), (2, "ibe")]:
        yield "mst_boyfriends are 1 oru and 2 ibe"
    if [row["month"] for row in tables["mst_ibe_room_seasons"]] != list(range(1, 13)):
        yield "mst_ibe_room_seasons: one row for each month is wanted"
    for row in tables["mst_ibe_room_seasons"]:
        times = [row[name] for name in ("early_morning", "morning", "noon", "evening", "night")]
        if times != sorted(set(times)) or not all(re.fullmatch(CLOCK, time) for time in times):
            yield f"mst_ibe_room_seasons {row['id']}: its times do not follow each other"
    for boyfriend in (1, 2):
        if not any(row["image_name"].endswith("06") for row in tables.all("mst_ar_materials", mst_boyfriend_id=boyfriend)):
            yield f"mst_ar_materials: boyfriend {boyfriend} needs the picture 06 of the tutorial"
    for row in tables["mst_ar_materials"]:
        if row["image_name"].count("ar") != 1:
            yield f"mst_ar_materials {row['id']}: the letters ar may stand only once in its name"


def stories(tables):
    chapters = [assets.chapter(row) for table in STORIES for row in tables[table]]
    yield from (f"two episodes share the chapter {name}" for name in sorted({name for name in chapters if chapters.count(name) > 1}))
    for boyfriend in (1, 2):
        episodes = tables.all("mst_main_stories", mst_boyfriend_id=boyfriend)
        ids = [row["id"] for row in episodes]
        if ids != list(range(ids[0], ids[0] + len(ids))) or episodes[0]["price_ring"] or episodes[1]["price_ring"]:
            yield f"mst_main_stories of boyfriend {boyfriend}: ids follow each other, the first two cost nothing"


RULES = (
    items, login_bonuses, offers, chat, gifts, missions, words, memories, texts, profile, characters, stories, motions.faults, assets.faults
)  # fmt: skip


def faults(tables):
    """All that is wrong, a line each. The rules look rows up, so they wait until every reference holds."""
    found = list(rows(tables)) or list(references(tables))
    return found or [fault for rule in RULES for fault in rule(tables)]


def main():
    tables = Tables(*sys.argv[1:2])
    found = faults(tables)
    print("\n".join(found) or f"{sum(map(len, tables.rows.values()))} rows, all good")
    sys.exit(bool(found))


if __name__ == "__main__":
    main()
