#include "records/Codec.h"
#include "records/endpoints/All.h"
#include "sandbox/Features.h"

TEST_F(Features, AStoryOpensTheNextAndIsPaidOnce)
{
    EXPECT_EQ(Story(34)["is_unlock"], false);
    EXPECT_EQ(Story(33)["is_purchase"], false) << "free, but not hers yet";
    EXPECT_EQ(Read(34).status, 400);
    EXPECT_EQ(Read(33).status, 200);
    EXPECT_EQ(Call("/home").Data()["boyfriend"]["status"], "couple") << "he has asked her there";
    EXPECT_EQ(Story(34)["is_unlock"], true);
    Read(34);
    EXPECT_TRUE(Row(Call("/presentbox/list").Data()["presentbox"], "remark", 12).isObject()) << "what he speaks of at its end";
    EXPECT_EQ(Read(35).status, 400) << "not paid";
    EXPECT_EQ(Call("/story/main/buy", R"("mst_main_story_id":35)").Data()["user_ring"], 9);
    EXPECT_EQ(Call("/story/main/buy", R"("mst_main_story_id":35)").Data()["user_ring"], 9) << "hers already: the answer was lost";
    Read(35);
    Read(35);
    EXPECT_EQ(Call("/home").Data()["user"]["ring"], 9);

    const auto price = [&](const char *clock) {
        Do(QString("clock ") + clock);
        Do("set chain=10 boyfriends.0.bought_sub_stories=[]");
        return 10 - Call("/story/sub/buy", R"("mst_sub_story_id":101)").Data()["user_chain"].toInt();
    };
    EXPECT_EQ(Story(33)["is_purchase"], true);
    EXPECT_EQ(Story(36)["is_purchase"], false);
    EXPECT_EQ(price("2027-03-31T23:59+09:00"), 2);
    EXPECT_EQ(price("2027-04-01T00:01+09:00"), 3);
    Do("did \"main_story 2 1\"");
    Do("clock 2030-01-01T12:00+09:00");
    Read(36);
    int coming = 0;
    for (const QJsonValue &row : Call("/master/story").Data()["master"]["mst_main_stories"].toArray())
        if (row["mst_boyfriend_id"] == 1) coming = row["id"].toInt();
    ASSERT_GT(coming, 36);
    EXPECT_TRUE(Story(coming).isUndefined()) << "it has no chapter: the game announces it by itself";
    EXPECT_EQ(Call("/story/main/buy", "\"mst_main_story_id\":" + QByteArray::number(coming)).status, 400);
}

TEST_F(Features, NothingIsSoldAtThePricesOfOldTables)
{
    const QByteArray own = Call("/versions").Data()["master_version"].toString().toLatin1();
    Read(33);
    Read(34);
    tables = "\"0123456789ab\"";
    const Answer refused = Call("/story/main/buy", R"("mst_main_story_id":35)");
    EXPECT_TRUE(refused.body.contains("10012")) << refused.body.constData();
    EXPECT_EQ(Call("/home").Data()["user"]["ring"], 10) << "all else goes on";
    EXPECT_EQ(Story(35)["is_purchase"], false);
    tables = '"' + own + '"';
    EXPECT_EQ(Call("/story/main/buy", R"("mst_main_story_id":35)").Data()["user_ring"], 9);
    tables = "\"0123456789ab\"";
    EXPECT_EQ(Call("/story/main/buy", R"("mst_main_story_id":35)").Data()["user_ring"], 9) << "hers already, and nothing is paid";
}

TEST_F(Features, TheDaysOfACoupleAreCountedFromTheDayThatTheyBecameOne)
{
    const auto days = [&] { return Call("/home").Data()["relation_count"].toInt(); };
    Do("clock 2026-12-24T23:50+09:00");
    Do("set boyfriends.0.met_at=1764514800"); // 2025-12-01 in Japan
    EXPECT_EQ(days(), 389);
    Do("set boyfriends.0.couple_at=1798038000"); // 2026-12-24
    EXPECT_EQ(days(), 1);
    Do("clock +20m");
    EXPECT_EQ(days(), 2) << "as her memories count them, from midnight to midnight";
}

TEST_F(Features, ThePresentBoxGivesWhatFitsOnce)
{
    Do("reward 9");  // a ring
    Do("reward 13"); // a candy, of which 99 can be held
    Do("item 3 99");
    const QByteArray all = R"("tbl_present_ids":[1,2,77])";
    const QJsonValue first = Call("/presentbox/receive", all).Data();
    EXPECT_EQ(first["status"], 2);
    EXPECT_EQ(first["user"]["ring"], 11);
    EXPECT_EQ(first["tbl_presents"].toArray().size(), 2);
    EXPECT_EQ(Owned(3), 99);
    Do("set items=[]");
    const QJsonValue second = Call("/presentbox/receive", all).Data();
    EXPECT_EQ(second["status"], 1);
    EXPECT_EQ(second["updated_items"], (QJsonArray{QJsonObject{{"mst_item_id", 3}, {"number", 1}}}));
    EXPECT_EQ(second["user"]["ring"], 11);
    EXPECT_EQ(Call("/presentbox/list").Data()["present_history"].toArray().size(), 2);
}

TEST_F(Features, TheStoreTakesFreeLoveFirstAndNeverTooMuch)
{
    Do("set free_love=12 love=100");
    const QJsonValue bought = Call("/store/exchange", R"("mst_exchange_item_id":1,"number":4)").Data(); // five each
    EXPECT_EQ(bought["user"]["free_love"], 0);
    EXPECT_EQ(bought["user"]["love"], 92);
    EXPECT_EQ(Owned(3), 4);
    EXPECT_EQ(Call("/store/exchange", R"("mst_exchange_item_id":1,"number":19)").status, 400);
    EXPECT_EQ(Call("/store/exchange", R"("mst_exchange_item_id":1,"number":-4)").status, 400);
    Do("set love=5000");
    EXPECT_EQ(Call("/store/exchange", R"("mst_exchange_item_id":1,"number":96)").Code(), "20230");
    EXPECT_EQ(Call("/exchange/ring", R"("exchange_number":-1)").status, 400);
    EXPECT_EQ(Call("/exchange/chain", R"("exchange_number":2)").Data()["user_love"], 4980);
    EXPECT_EQ(Call("/store/history").Data()["present"].toArray().size(), 1);
}

TEST_F(Features, AGiftIsOpenedOnceAndRepeatsAreReplaced)
{
    Do("quiet on"); // no thanks between them
    Do("set love=5000");
    for (int i = 0; i < 8; ++i) ASSERT_EQ(Call("/store/gift/send", R"("mst_gacha_id":8,"number":1)").status, 200);
    EXPECT_EQ(Call("/store/list").Data()["gift_point"], 100);
    EXPECT_EQ(Call("/user/info").Data()["user"]["love"], 5000 - 8 * 270);
    const QJsonArray history = Call("/chat/list", R"("mst_boyfriend_id":1,"recent_created_at":0)").Data()["timeline_components"].toArray();
    ASSERT_EQ(history.size(), 8);
    const QByteArray which = R"("mst_boyfriend_id":1,"message_id":")" + history[0]["message_id"].toString().toLatin1() + '"';
    EXPECT_EQ(Call("/chat/gift", which).Data()["items"].toArray().size(), 10);
    EXPECT_EQ(Call("/chat/gift", which).status, 400);
    EXPECT_EQ(Call("/chat/voice/played", which).status, 400) << "it is no voice";
    EXPECT_EQ(Call("/store/gift/send", R"("mst_gacha_id":1,"number":1)").status, 200);
    EXPECT_EQ(Call("/store/gift/send", R"("mst_gacha_id":1,"number":1)").status, 400) << "one letter a day";
}

TEST_F(Features, HisDayHasNoGapsAndItsMotionsCanBePlayed)
{
    Do("set love=300");
    Call("/user/unlockBoyfriend", R"("cap_name":"ibe")");
    for (int boyfriend : {1, 2}) {
        Call("/user/changeactive", QString("\"mst_boyfriend_id\":\"%1\"").arg(boyfriend).toLatin1());
        for (const char *day : {"2026-12-25", "2026-12-26"}) { // Friday, Saturday
            for (int hour = 0; hour < 24; ++hour) {
                const QString time = QString("%1T%2:30+09:00").arg(day).arg(hour, 2, 10, QChar('0'));
                Do("clock " + time);
                const QJsonValue schedule = Call("/boyfriend/schedule", R"("before_transition_type":"home","datetime":0)").Data();
                const QJsonArray his = schedule["boyfriend"]["timeline"].toArray();
                ASSERT_FALSE(his.isEmpty()) << qPrintable(time) << boyfriend;
                EXPECT_GT(schedule["remaining_seconds"].toInt(), 0);
                QSet<int> ids;
                for (const QJsonValue &stretch : his) {
                    ids << stretch["timeline_id"].toInt();
                    EXPECT_TRUE(stretch["timeline_id"] == 0 || stretch["end"].toInt() > stretch["start"].toInt());
                }
                for (const QJsonValue &loop : schedule["boyfriend"]["loop_timeline_id"].toArray()) EXPECT_TRUE(ids.contains(loop.toInt()));
            }
        }
    }
}

TEST_F(Features, WhatHeDoesOnceIsOverWhenSheLooksLater)
{
    Do("set love=300");
    Call("/user/unlockBoyfriend", R"("cap_name":"ibe")");
    using Ids = std::vector<int>;
    struct {
        int boyfriend;
        const char *time, *from;
        Ids stretches;
    } const cases[] = {
        {1, "05:00:10", "home", {15, 16, 2, 1, 1, 11, 12, 13, 3}}, // wakes up, and makes tea
        {1, "05:20", "home", {12, 13, 3}},
        {1, "05:40:05", "home", {1, 3, 17}}, // goes out
        {1, "05:40:35", "home", {0}},        // the room has shown it, and asks again
        {1, "05:55", "home", {0}},
        {1, "05:55", "chat", {0}},
        {1, "18:10:05", "home", {18, 1, 20, 3}},
        {1, "18:30", "home", {1, 20, 3}},
        {1, "18:30", "chat", {19, 1, 20, 3}}, // she was just talking to him
        {2, "00:40:10", "home", {1, 14, 15}}, // goes to bed
        {2, "05:10", "home", {15}},
    };
    for (const auto &c : cases) {
        Switch(c.boyfriend);
        Do(QString("clock 2026-12-25T%1+09:00").arg(c.time));
        const QJsonValue schedule = Call("/boyfriend/schedule", QString("\"before_transition_type\":\"%1\"").arg(c.from).toLatin1()).Data();
        const QJsonValue his = schedule["boyfriend"];
        Ids ids;
        int frames = 0;
        for (const QJsonValue &stretch : his["timeline"].toArray()) {
            ids.push_back(stretch["timeline_id"].toInt());
            const bool repeats = his["loop_timeline_id"].toArray().contains(stretch["timeline_id"]);
            frames += (stretch["end"].toInt() - stretch["start"].toInt()) * (repeats ? his["play_count"].toInt() : 1);
        }
        EXPECT_EQ(ids, c.stretches) << c.boyfriend << " at " << c.time;
        const int late = frames / 30 - schedule["remaining_seconds"].toInt();
        if (!his["loop_timeline_id"].toArray().isEmpty()) {
            EXPECT_GE(late, 0) << c.time;
            EXPECT_LE(late, 45 + frames / 30 / 80) << c.time << ": the room leaves out some frames of each stretch";
        }
    }
}

TEST_F(Features, TimeAtTheCameraIsNotForgottenOvernightNorForTheOther)
{
    Do("clock 2026-12-25T23:30+09:00");
    Do("set love=1000");
    Call("/user/unlockBoyfriend", R"("cap_name":"ibe")");
    Switch(2);
    const auto view = [&](int type, const char *request) {
        return Call("/pet/camera/viewing/start", QString("\"type\":%1,\"request_id\":\"%2\"").arg(type).arg(request).toLatin1())
            .Data()["viewing_second"]
            .toInt();
    };
    for (const int story : {69, 70}) Read(story);
    Switch(1);
    for (const int story : {33, 34}) Read(story);
    EXPECT_EQ(view(2, "his"), 300);
    Switch(2);
    EXPECT_EQ(view(0, "the other's"), 60);
    const QJsonValue love = Call("/user/info").Data()["user"]["love"];
    Do("clock 2026-12-26T06:10+09:00");
    EXPECT_EQ(view(-1, "the other's"), 60);
    EXPECT_EQ(view(-1, "never arrived"), 0);
    Switch(1);
    EXPECT_EQ(view(-1, "his"), 300);
    EXPECT_EQ(view(2, "his"), 300) << "the phone repeats it";
    EXPECT_EQ(Call("/user/info").Data()["user"]["love"], love);
}

TEST_F(Features, TheCameraGrantsWhatIsLeftOfTheDay)
{
    const auto view = [&](int type) {
        return Call("/pet/camera/viewing/start", "\"type\":" + QByteArray::number(type)).Data()["viewing_second"].toInt();
    };
    EXPECT_EQ(Call("/pet/cameracheck").Data()["is_unlock"], false);
    EXPECT_EQ(view(2), 0) << "it comes with the story";
    Read(33);
    Read(34);
    EXPECT_EQ(Call("/pet/cameracheck").Data()["is_unlock"], true);
    EXPECT_EQ(view(0), 60);
    EXPECT_EQ(view(0), 60);
    EXPECT_EQ(Call("/pet/camera/freecheck").Data()["is_free_viewing"], false);
    EXPECT_EQ(view(0), 0);
    EXPECT_EQ(view(2), 300);
    EXPECT_EQ(Call("/home").Data()["user"]["love"], 90);
    Do("set love=9");
    EXPECT_EQ(view(2), 0);
    Do("clock +1d");
    EXPECT_EQ(view(0), 60);
    Do("item 11"); // a pass for a day
    EXPECT_EQ(Call("/pet/camera/freecheck").Data()["is_limit"], false);
    EXPECT_EQ(view(0), 300);
    Do("clock +23h");
    EXPECT_EQ(Call("/home").Data()["user"]["subscribe_status"], 3);
    Do("clock +2h");
    EXPECT_EQ(Call("/home").Data()["user"]["subscribe_status"], 0);
}
