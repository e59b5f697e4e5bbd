"""The pictures, sounds and chapters that the rows name, by the same rules as the game."""
import pathlib

from tables import STORIES

CONTENT = pathlib.Path(__file__).resolve().parent.parent
SHOP = "2DStoreMerchandiseIcons"
STORY_TYPES = ("gift", "cross", "yami")  # every other category counts as sub


def story_type(episode):
    if "event_category" not in episode:
        return "main"
    return episode["event_category"] if episode["event_category"] in STORY_TYPES else "sub"


def chapter(episode):
    kind, boyfriend, number = story_type(episode), episode["mst_boyfriend_id"], episode["story"]
    if kind == "main":
        return f"main_story_{boyfriend}_{episode['chapter']}_{number}"
    return f"cross_story_{number}" if kind == "cross" else f"{kind}_story_{boyfriend}_{number}"


def coming(tables):
    """The last main episode of each boyfriend, which nobody can open yet."""
    return [tables.all("mst_main_stories", mst_boyfriend_id=boyfriend)[-1] for boyfriend in (1, 2)]


def story_pictures(episode):
    kind, boyfriend, number = story_type(episode), episode["mst_boyfriend_id"], episode["story"]
    yield "2DStoryThumbnails", {
        "main": f"m_thumbnail_{boyfriend:02d}_{episode.get('chapter', 0):02d}_{number:02d}",
        "sub": f"s_thumbnail_{boyfriend:02d}_{number:02d}_01",
        "cross": f"cross_thumbnail_01_{number:02d}",
    }.get(kind, f"{kind}_thumbnail_{boyfriend:02d}_{number:02d}")
    if kind == "gift":
        yield "2DStoreStoryThumbnails", f"store_story_thumbnail_{boyfriend:02d}_{number:02d}"
        yield "2DStoreStoryThumbnails", f"store_story_titletext_{boyfriend:02d}_{number:02d}"


def shop_icons(tables):
    yield from ("gift_ar_material", "gift_stamp", "gift_voice", "gift_voice_still", "gift_story_unlock_key", "boy_001", "boy_002")
    yield from (f"item_{row['id']:03d}" for row in tables["mst_items"] if not tables.is_gift(row["id"]))
    of_missions = {row["mst_reward_id"] for row in tables["mst_mission_details"]}
    for row in tables["mst_rewards"]:
        if row["id"] in of_missions or not tables.is_gift(tables.lines(row["id"])[0]["mst_item_id"]):
            yield f"reward_{row['id']:03d}"
    for table, prefix in (("mst_exchange_items", "exchange"), ("mst_gachas", "gift"), ("mst_yami_mode_effects", "yami_effect")):
        yield from (f"{prefix}_{row['id']:03d}" for row in tables[table])
    for word_set in tables["mst_todays_words"]:
        yield tables.all("mst_todays_word_details", mst_todays_word_id=word_set["id"])[0]["image_file_name"]


def pictures(tables):
    """Pairs of group and name."""
    yield from ((SHOP, name) for name in shop_icons(tables))
    yield from (("UI", name) for name in ("common_item_plate", "toast_icon_trophy", "toast_icon_birthday", "toast_icon_memory"))
    yield from (("UI", f"gift_item_plate_{kind:03d}") for kind in range(1, 6))
    for row in tables["mst_gacha_rarities"]:
        yield "UI", f"gift_rarity_{row['rarity']:03d}"
        yield "UI", f"gift_rarity_icon_{row['rarity']:03d}"
    yield from (("2DTodayWords", row["image_file_name"]) for row in tables["mst_todays_word_details"])
    yield from (("2DStamps", row["title"]) for row in tables["mst_stamps"])
    yield from (("2DStamps", f"stamp_{row['mst_boyfriend_id']:02d}_{row['id']:02d}_01") for row in tables["mst_stamp_groups"])
    yield from (("2DTrophyThumbnails", f"trophy_thum_{row['id']:02d}") for row in tables["mst_trophies"])
    yield "2DTrophyImages", "Trophy_format-crunch"
    for pet, food in enumerate(("cat_food", "cc_food")):
        yield from (("2DPetImages", f"pet_{pet:02d}_{row['param2'] + 1:02d}") for row in tables.all("mst_items", type=food))
    yield from (("2DBannerImages", f"login_bonus_banner_{row['id']}") for row in tables["mst_login_bonuses"])
    for row in tables["mst_memory_stills"]:
        yield "2DStillImages", row["still_file_name"]
        yield "2DMemoryPictureThumbnails", row["icon_file_name"]
    yield from (("2DStillImages", row["still_name"]) for row in tables["mst_boyfriend_secrets"])
    yield "2DTutorialTipsImages", "tutorial_tips_000"
    yield from (("2DTutorialTipsImages", row["image_file_name"]) for row in tables["mst_tutorials"])
    for boyfriend in (1, 2):
        for tip in range(1, len(tables["mst_tips"]) + 1):
            yield from (("LoadingTips", f"tips_{boyfriend:02d}_{tip:02d}_{frame:02d}") for frame in (1, 2))
        yield from (("2DBoyfriendAnimation", f"{row['schedule_animation']}_{boyfriend:02d}") for row in tables["mst_boyfriend_schedules"])
    for row in tables["mst_ar_materials"]:
        yield "2DBoyfriendImages", row["image_name"]
        yield "2DBoyfriendImages", row["image_name"].replace("ar", "ar_thum")
    for table in STORIES:
        for episode in tables[table]:
            if episode not in coming(tables):
                yield from story_pictures(episode)


def sounds(tables):
    """Pairs of sheet and cue; movies belong to the group MVPhoneCalls."""
    yield from (
        (row["voice_file_name"][:-4], row["voice_file_name"]) for row in tables["mst_todays_word_details"] if row["voice_file_name"]
    )
    yield from ((row["cuesheet_name"].removesuffix(".csq.bytes"), row["file_name"]) for row in tables["mst_memory_voice_messages"])
    for row in tables["mst_memory_stills"]:
        # A still is voiced by the selected boyfriend, and a "cross" one stands in both albums.
        boyfriends = (1, 2) if row["still_type"] == "cross" else (row["mst_boyfriend_id"],)
        if row["voice_file_name"]:
            yield from ((f"sys_{boyfriend:02d}", row["voice_file_name"]) for boyfriend in boyfriends)
    yield from (("MVPhoneCalls", f"{row['file_name']}_h.mvq.bytes") for row in tables["mst_memory_video_messages"])


def faults(tables):
    folders = [CONTENT / "pictures", CONTENT / "master/pictures"]
    for group, name in sorted(set(pictures(tables))):
        if not any((folder / group / f"{name}.png").exists() for folder in folders):
            yield f"the picture {group}/{name}.png does not exist"
    for row in tables["mst_boyfriends"]:
        if not (CONTENT / f"pictures/2DMainVisualImages/{row['background_img']}.png.bytes").exists():
            yield f"mst_boyfriends {row['id']}: his main visual {row['background_img']} does not exist"
    for row in tables["mst_room_objects"]:
        if not (CONTENT / f"rooms/3DPresentRoomAssets/{row['object_tag']}.glb").exists():
            yield f"mst_room_objects {row['id']}: {row['object_tag']}.glb does not exist"

    lines = (CONTENT / "master/sounds.txt").read_text("utf-8").splitlines()
    listed = {tuple(line.split("\t")[:2]) for line in lines if line and not line.startswith("#")}
    for sheet, cue in sorted(set(sounds(tables)) ^ listed):
        yield f"the sound {cue} of {sheet} is {'not named by any row' if (sheet, cue) in listed else 'not in sounds.txt'}"

    for table in STORIES:
        for episode in tables[table]:
            if episode not in coming(tables) and not (CONTENT / f"stories/{chapter(episode)}.txt").exists():
                yield f"{table} {episode['id']}: the chapter {chapter(episode)}.txt does not exist"
