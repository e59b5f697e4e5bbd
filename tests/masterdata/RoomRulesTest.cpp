/*
 * Tests the rules for what the room shows: the slot of the schedule that runs at a moment, the
 * segments of a demo, the places of objects, the time of day, the camera offer and the AR
 * pictures. The tables are filled by hand, with repeated ids and malformed text, because many
 * columns hold numbers, times or vectors as strings. Where several rows fit, the tests pin down
 * which one wins, and that differs from rule to rule.
 */
#include "masterdata/rules/RoomRules.h"
#include <gtest/gtest.h>

using namespace Drov;
using RoomRules::Actor;
using RoomRules::TimeOfDay;

TEST(RoomRules, ADemoBecomesSegmentsThatEnd)
{
    MasterData master;
    master.mst_oru_timelines = {{1, 10, 20}, {2, 30, 40}, {2, 50, 60}};
    master.mst_cat_timelines = {{1, 70, 80}};
    // Every list closes with a segment whose end is 0, added unless the text already ends with 0:
    // "1,2" gives 20, 40, 0, but "1,0" stays at 20, 0. Id 2 takes the first of its two timelines.
    // Parts such as "01", "+1", " 1" or the unknown 99 are dropped.
    const std::pair<const char *, std::vector<int>> cases[] = {
        {"0", {0}},  {"1,2", {20, 40, 0}}, {"1,0,2", {20, 0, 40, 0}}, {"1,0", {20, 0}}, {"01,+1, 1,2", {40, 0}}, {"1,99", {20, 0}},
        {",,", {0}}, {"x", {0}},
    };
    for (auto &[text, ends] : cases) {
        master.mst_oru_charademos = {{4, QString::fromLatin1(text)}};
        std::vector<int> found;
        for (auto &segment : RoomRules::Segments(master, 1, Actor::Boyfriend, 4)) found.push_back(segment.end);
        EXPECT_EQ(found, ends) << text;
    }
    // An unknown demo still gives one segment and not an empty list.
    EXPECT_EQ(RoomRules::Segments(master, 1, Actor::Boyfriend, 99).size(), 1u);
    EXPECT_EQ(RoomRules::Segments(master, 2, Actor::Pet, 4).size(), 1u);

    Mst_boyfriend_schedules slot;
    slot.chara_demo_number = "12,15";
    slot.pet_chara_demo_number = "3,4";
    // Of "12,15" the first number is taken.
    EXPECT_EQ(RoomRules::DemoOf(slot, Actor::Boyfriend, true), 12);
    EXPECT_FALSE(RoomRules::DemoOf(slot, Actor::Boyfriend, false));
    EXPECT_FALSE(RoomRules::DemoOf(slot, Actor::Pet, true));
}

TEST(RoomRules, OfSeveralSlotsTheLastIsShown)
{
    MasterData master;
    master.mst_boyfriend_schedules = {{3, 1, "first"}, {4, 1}, {3, 2, "last"}};
    // For a repeated id ShownSlot gives the last row and Find the first, so one cannot stand in
    // for the other.
    EXPECT_EQ(RoomRules::ShownSlot(master, 3)->schedule, "last");
    EXPECT_EQ(master.mst_boyfriend_schedules.Find(3)->schedule, "first");
    EXPECT_EQ(RoomRules::ShownSlot(master, 9), nullptr);
}

TEST(RoomRules, SlotsForTheSameHoursTakeTurnsByTheDay)
{
    MasterData master;
    const auto slot = [](int id) {
        return Mst_boyfriend_schedules{
            .id = id, .mst_boyfriend_id = 1, .start_at = "06:00:00", .end_at = "24:00:00", .condition = "weekday"};
    };
    master.mst_boyfriend_schedules = {slot(1), slot(2), slot(3)};
    const int64_t monday = 1781478000; // 2026-06-15 08:00 in Japan
    QSet<int> ids;
    for (int day = 0; day < 3; ++day) {
        // 08:00 and 20:00 of one day have to give the same slot, while three days in a row go
        // through all three.
        const auto *now = RoomRules::CurrentSlot(master, 1, monday + day * 86400);
        ASSERT_TRUE(now);
        EXPECT_EQ(RoomRules::CurrentSlot(master, 1, monday + day * 86400 + 12 * 3600), now);
        ids << now->id;
    }
    EXPECT_EQ(ids.size(), 3);
    // Three hours earlier it is 05:00, and the slots begin at 06:00.
    EXPECT_EQ(RoomRules::CurrentSlot(master, 1, monday - 3 * 3600), nullptr);
}

TEST(RoomRules, HeRestsAtNewYearAndHasADayOfItsOwn)
{
    MasterData master;
    const auto slot = [](int id, const char *condition, const char *end = "24:00:00") {
        return Mst_boyfriend_schedules{
            .id = id, .mst_boyfriend_id = 1, .start_at = "00:00:00", .end_at = end, .condition = QString::fromLatin1(condition)};
    };
    master.mst_boyfriend_schedules = {slot(1, "weekday"), slot(2, "holiday"), slot(3, "01-01", "02:00:00")};
    // 31 December and 1 January are a Thursday and a Friday and yet take the holiday row; 9
    // January takes it as a Saturday. The row for 01-01 goes before the holiday one, but only
    // until it ends at 02:00, so noon falls back to the holiday.
    const struct {
        const char *time;
        int id;
    } cases[] = {{"2026-12-30T12:00+09:00", 1}, {"2026-12-31T12:00+09:00", 2}, {"2027-01-01T01:00+09:00", 3},
                 {"2027-01-01T12:00+09:00", 2}, {"2027-01-04T12:00+09:00", 1}, {"2027-01-09T12:00+09:00", 2}};
    for (const auto &[time, id] : cases) {
        const auto *now =
            RoomRules::CurrentSlot(master, 1, QDateTime::fromString(QString::fromLatin1(time), Qt::ISODate).toSecsSinceEpoch());
        EXPECT_EQ(now ? now->id : 0, id) << time;
    }
}

TEST(RoomRules, ObjectsStandWhereTheTextReads)
{
    MasterData master;
    const auto object = [](int id, int boyfriend, const char *tag, const char *position) {
        Mst_room_objects row;
        row.id = id;
        row.mst_boyfriend_id = boyfriend;
        row.object_tag = QString::fromLatin1(tag);
        row.position = row.rotation = QString::fromLatin1(position);
        return row;
    };
    // Spaces around a number and a fourth part do no harm, but two parts or a letter give no
    // position at all. Object 6 is passed over for the capital in its tag.
    master.mst_room_objects = {object(1, 1, "lamp", "0.5,-1.25, 3 ,9"), object(2, 2, "lamp", "1,1,1"), object(3, 1, "lamp", "1,5"),
                               object(4, 1, "bear", "1,x,2"),           object(5, 1, "bear", "0,1,0"), object(6, 1, "Lamp", "0,0,0")};
    const auto placed = RoomRules::Objects(master, 1, {"lamp", "nothing", "bear", "lamp"});
    std::vector<int> ids;
    for (auto &each : placed) ids.push_back(each.row->id);
    // The order follows the tags asked for and then the table, and a tag named twice brings its
    // objects twice.
    EXPECT_EQ(ids, (std::vector{1, 3, 4, 5, 1, 3}));
    EXPECT_EQ(placed[0].position, QVector3D(0.5f, -1.25f, 3));
    EXPECT_FALSE(placed[1].position);
    EXPECT_FALSE(placed[2].position);
    // The numbers are parts of the quaternion, never angles.
    EXPECT_TRUE(qFuzzyCompare(placed[3].Turned({1, 0, 0, 0}), QQuaternion(1, 0, 1, 0).normalized()));
    // Above, the scalar 1 of the given rotation was kept and its x, y, z became 0, 1, 0 before
    // normalizing. Object 3 has no readable rotation, so the given one comes back unchanged.
    EXPECT_EQ(placed[1].Turned({0.5, 0.5, 0.5, 0.5}), QQuaternion(0.5, 0.5, 0.5, 0.5));
    EXPECT_TRUE(RoomRules::Objects(master, 1, {}).empty());
}

TEST(RoomRules, TheLaterTimeOfDayAppliesAtItsBeginning)
{
    MasterData master;
    // Month 3 has two rows and the later applies; by the first, 04:00 would already be evening.
    // Months 4 to 6 each hold one time that is not accepted (7:00:00, 07:00 and 24:00:00), and
    // that one costs the whole season.
    master.mst_ibe_room_seasons = {{1, 3, "01:00:00", "02:00:00", "03:00:00", "04:00:00", "05:00:00"},
                                   {2, 3, "04:00:00", "07:00:00", "10:00:00", "17:00:00", "19:00:00"},
                                   {3, 4, "04:00:00", "7:00:00", "10:00:00", "17:00:00", "19:00:00"},
                                   {4, 5, "04:00:00", "07:00", "10:00:00", "17:00:00", "19:00:00"},
                                   {5, 6, "04:00:00", "07:00:00", "10:00:00", "17:00:00", "24:00:00"}};
    const auto season = RoomRules::SeasonOf(master, 3);
    ASSERT_TRUE(season);
    // A time of day includes its first second, and night runs from 19:00 over midnight to 04:00.
    const std::pair<const char *, TimeOfDay> cases[] = {{"00:00:00", TimeOfDay::Night},        {"03:59:59", TimeOfDay::Night},
                                                        {"04:00:00", TimeOfDay::EarlyMorning}, {"07:00:00", TimeOfDay::Morning},
                                                        {"10:00:00", TimeOfDay::Day},          {"16:59:59", TimeOfDay::Day},
                                                        {"17:00:00", TimeOfDay::Evening},      {"19:00:00", TimeOfDay::Night}};
    for (auto &[clock, expected] : cases) EXPECT_EQ(season->At(QTime::fromString(clock, "HH:mm:ss")), expected) << clock;
    for (const int month : {1, 4, 5, 6}) EXPECT_FALSE(RoomRules::SeasonOf(master, month)) << month;
}

TEST(RoomRules, FreeViewsComeBeforeAds)
{
    Mst_subscriptions limits;
    limits.viewing_count = 2;
    limits.viewing_count_by_ads = 3;
    const auto offer = [&](bool isFree, int freeUsed, int adsUsed) {
        return RoomRules::OfferOf(limits, {true, isFree, Api::DefinitionPetcameraViewing{0, freeUsed, adsUsed}});
    };
    EXPECT_TRUE(offer(true, 1, 0).isFree);
    EXPECT_EQ(offer(true, 1, 0).freeLeft, 1);
    EXPECT_FALSE(offer(true, 2, 0).isFree);
    EXPECT_FALSE(offer(false, 0, 0).isFree);
    EXPECT_EQ(offer(true, 2, 1).adsLeft, 2);
    // Five used of three would leave -2; the count stops at 0.
    EXPECT_EQ(offer(true, 2, 5).adsLeft, 0);
    EXPECT_FALSE(RoomRules::OfferOf({}, {}).isFree);
}

TEST(RoomRules, ArPictures)
{
    MasterData master;
    master.mst_ar_materials = {{9, "ar_oru_01", 1}, {3, "ar_oru_06", 1}, {1, "ar_ibe_01", 2}};
    // The pictures come sorted by id and not in table order.
    EXPECT_EQ(RoomRules::ArMaterials(master, 1).front()->id, 3);
    EXPECT_EQ(RoomRules::ArTutorialPicture(master, 1), "ar_oru_06");
    EXPECT_EQ(RoomRules::ArTutorialPicture(master, 2), "ar_ibe_01");
    EXPECT_EQ(RoomRules::ArTutorialPicture(master, 3), "");
    // Both places where the name holds "ar" are replaced, the one inside "park" too.
    EXPECT_EQ(RoomRules::ArThumbnail("ar_park"), "ar_thum_par_thumk");
}
