/*
 * Holds the master tables as typed rows and mirrors the nesting of the document they arrive in:
 * the document has a data block, and that block has a version and the tables.
 * MasterDataDeserializer decodes into the outermost struct, calls Publish on the tables inside,
 * and then shares the result as const. Publish has to come before the first look-up by id, because
 * Table::Find searches an index that is not filled by decoding. Walking the rows works without it.
 */
#pragma once
// The whole set of tables, as the server publishes it under one version.
#include "masterdata/Table.h"
#include "masterdata/rows/Characters.h"
#include "masterdata/rows/Chat.h"
#include "masterdata/rows/Gifts.h"
#include "masterdata/rows/Items.h"
#include "masterdata/rows/Memories.h"
#include "masterdata/rows/Progress.h"

namespace Drov {

// The names of the members of MasterData, used both for RECORD_FIELDS and for the structured
// binding in Publish. The binding pairs names with members by position and needs exactly as many
// of each, so a new table goes into this list and into the struct at the same place; with one of
// the two forgotten, the code does not compile.
#define MASTER_TABLES                                                                                                                      \
    mst_anniversaries, mst_ar_materials, mst_boyfriends, mst_boyfriend_presents, mst_boyfriend_schedules, mst_boyfriend_secrets,           \
        mst_chat_triggers, mst_cool_downs, mst_ums, mst_items, mst_login_bonuses, mst_login_bonus_details, mst_pets, mst_exchange_items,   \
        mst_exchange_item_details, mst_stamp_groups, mst_stamps, mst_triggers, mst_trophies, mst_unlocks, mst_rewards, mst_reward_details, \
        mst_ibe_room_seasons, mst_unlock_targets, mst_oru_timelines, mst_cat_timelines, mst_ibe_timelines, mst_chinchilla_timelines,       \
        mst_oru_charademos, mst_cat_charademos, mst_ibe_charademos, mst_chinchilla_charademos, mst_sns_shares, mst_subscriptions,          \
        mst_room_objects, mst_tips, mst_gachas, mst_gacha_lotteries, mst_gacha_rarity_lotteries, mst_gacha_rarities, mst_gacha_rewards,    \
        mst_memory_stills, mst_memory_voice_messages, mst_memory_video_messages, mst_todays_words, mst_todays_word_details, mst_missions,  \
        mst_mission_details, mst_chat_count_recoveries, mst_tutorials, mst_yami_mode_effects

// Each data member has to be a table from MASTER_TABLES, because Publish binds them all and calls
// Publish on each. A default-constructed one has only empty tables, and Instance hands out such a
// one before the first document.
struct MasterData {
    Table<Mst_anniversaries> mst_anniversaries;
    Table<Mst_ar_materials> mst_ar_materials;
    Table<Mst_boyfriends> mst_boyfriends;
    Table<Mst_boyfriend_presents> mst_boyfriend_presents;
    Table<Mst_boyfriend_schedules> mst_boyfriend_schedules;
    Table<Mst_boyfriend_secrets> mst_boyfriend_secrets;
    Table<Mst_chat_triggers> mst_chat_triggers;
    Table<Mst_cool_downs> mst_cool_downs;
    Table<Mst_ums> mst_ums;
    Table<Mst_items> mst_items;
    Table<Mst_login_bonuses> mst_login_bonuses;
    Table<Mst_login_bonus_details> mst_login_bonus_details;
    Table<Mst_pets> mst_pets;
    Table<Mst_exchange_items> mst_exchange_items;
    Table<Mst_exchange_item_details> mst_exchange_item_details;
    Table<Mst_stamp_groups> mst_stamp_groups;
    Table<Mst_stamps> mst_stamps;
    Table<Mst_triggers> mst_triggers;
    Table<Mst_trophies> mst_trophies;
    Table<Mst_unlocks> mst_unlocks;
    Table<Mst_rewards> mst_rewards;
    Table<Mst_reward_details> mst_reward_details;
    Table<Mst_ibe_room_seasons> mst_ibe_room_seasons;
    Table<Mst_unlock_targets> mst_unlock_targets;
    // The row types of these four tables are aliases of one struct, Mst_timelines, and the four
    // charademos tables below share Mst_charademos. The compiler therefore cannot tell a cat row
    // from an oru row: an id has to be looked up in the table of the right character.
    Table<Mst_oru_timelines> mst_oru_timelines;
    Table<Mst_cat_timelines> mst_cat_timelines;
    Table<Mst_ibe_timelines> mst_ibe_timelines;
    Table<Mst_chinchilla_timelines> mst_chinchilla_timelines;
    Table<Mst_oru_charademos> mst_oru_charademos;
    Table<Mst_cat_charademos> mst_cat_charademos;
    Table<Mst_ibe_charademos> mst_ibe_charademos;
    Table<Mst_chinchilla_charademos> mst_chinchilla_charademos;
    Table<Mst_sns_shares> mst_sns_shares;
    Table<Mst_subscriptions> mst_subscriptions;
    Table<Mst_room_objects> mst_room_objects;
    Table<Mst_tips> mst_tips;
    Table<Mst_gachas> mst_gachas;
    Table<Mst_gacha_lotteries> mst_gacha_lotteries;
    Table<Mst_gacha_rarity_lotteries> mst_gacha_rarity_lotteries;
    Table<Mst_gacha_rarities> mst_gacha_rarities;
    Table<Mst_gacha_rewards> mst_gacha_rewards;
    Table<Mst_memory_stills> mst_memory_stills;
    Table<Mst_memory_voice_messages> mst_memory_voice_messages;
    Table<Mst_memory_video_messages> mst_memory_video_messages;
    Table<Mst_todays_words> mst_todays_words;
    Table<Mst_todays_word_details> mst_todays_word_details;
    Table<Mst_missions> mst_missions;
    Table<Mst_mission_details> mst_mission_details;
    Table<Mst_chat_count_recoveries> mst_chat_count_recoveries;
    Table<Mst_tutorials> mst_tutorials;
    Table<Mst_yami_mode_effects> mst_yami_mode_effects;
    RECORD_FIELDS(MASTER_TABLES)

    void Publish();
};

// The reply of "/master/list" as a whole; the response block beside "data" is the endpoint's.
struct MasterDocumentBody {
    QString version = QString::fromLatin1("");
    // Absent is not the same as empty: Decode refuses a document without this block, but accepts
    // one whose tables have no rows.
    Maybe<MasterData> master;
    RECORD_FIELDS(version, master)
};

// The unit of ownership: the published pointer to the tables keeps this whole struct alive,
// version included. MasterDataDeserializer::Publish reads through both levels without a check, so
// it needs a document that Decode has accepted.
struct MasterDocument {
    Maybe<MasterDocumentBody> data;
    RECORD_FIELDS(data)
};

} // namespace Drov
