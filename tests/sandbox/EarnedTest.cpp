#include "sandbox/Chat.h"
#include "sandbox/Features.h"

// Nothing in the tables is out of reach: a player who does everything that the game offers, with both of them, has all.
class Earned : public Features {
public:
    int him = 0;

    QJsonValue Memories() { return Call("/memories/list").Data()["memories"]; }
    void ReadAll()
    {
        for (int round = 0; round < 8; ++round) { // one opens the next
            const QJsonValue list = Call("/story/list").Data();
            for (const char *kind : {"main_stories", "sub_stories", "gift_stories", "cross_stories"})
                for (const QJsonValue &story : list[QLatin1StringView(kind)].toArray()) {
                    if (!story["is_unlock"].toBool() || story["is_read"].toBool()) continue;
                    const bool main = *kind == 'm';
                    const QByteArray id = main ? "\"mst_main_story_id\":" + QByteArray::number(story["mst_main_story_id"].toInt())
                                               : "\"mst_sub_story_id\":" + QByteArray::number(story["mst_sub_story_id"].toInt());
                    const QString path = main ? "/story/main/" : "/story/sub/";
                    Call(path + "buy", id);
                    EXPECT_EQ(Call(path + "read", id).status, 200) << id.constData();
                }
        }
    }
    // With these seeds the gifts hold one of each.
    void OpenGifts()
    {
        const QByteArray his = "\"mst_boyfriend_id\":" + QByteArray::number(him), gift = him == 1 ? "8" : "16";
        qint64 seen = 0;
        for (int i = 0; i < 40; ++i) {
            Do(QString("seed %1").arg(i));
            ASSERT_EQ(Call("/store/gift/send", "\"number\":1,\"mst_gacha_id\":" + gift).status, 200);
            for (const QJsonValue &row :
                 Call("/chat/list", his + ",\"recent_created_at\":" + QByteArray::number(seen)).Data()["timeline_components"].toArray()) {
                seen = row["created_at"].toInteger();
                if (row["type"] == "gift") Call("/chat/gift", his + ",\"message_id\":\"" + row["message_id"].toString().toLatin1() + '"');
            }
        }
        QStringList ids;
        for (int id = 1; id <= 1500; ++id) ids << QString::number(id);
        for (int from = 0; from < ids.size(); from += 100)
            Call("/presentbox/receive", "\"tbl_present_ids\":[" + ids.mid(from, 100).join(',').toLatin1() + ']');
    }
};

TEST_F(Earned, WhatBelongsToBothIsWithBoth)
{
    Do("meet ibe");
    Switch(1);
    Do("did first_setting_profile_photo");
    Do("did \"cross_story 0 1\"");
    for (const int each : {1, 2}) {
        Switch(each);
        const QJsonValue memories = Memories();
        for (const int unlock : {20, 27}) EXPECT_EQ(Row(memories["unlocks"], "mst_unlock_id", unlock)["status"], true) << each << unlock;
        EXPECT_TRUE(Row(memories["trophy"], "mst_trophy_id", 4).isObject()) << each;
    }
}

// She comes every day and takes what is there for her.
TEST_F(Earned, TheOtherOneIsWithinReachInTenDays)
{
    Do("set tutorial_steps=[7,8,9,100,101,102]");
    for (int day = 1; day <= 10; ++day) {
        EXPECT_FALSE(Call("/loginbonus").Data()["granted_item"].toArray().isEmpty()) << day;
        Call("/memories/rewarded/anniversary", R"("mst_anniversary_id":1)");
        if (day < 10) Do("clock +1d");
    }
    for (int id = 1; id <= 40; ++id) Call("/presentbox/receive", "\"tbl_present_ids\":[" + QByteArray::number(id) + ']');
    const int love = Call("/home").Data()["user"]["love"].toInt();
    ASSERT_EQ(Call("/user/unlockBoyfriend", R"("cap_name":"ibe")").status, 200) << love;
    EXPECT_GE(Call("/home").Data()["user"]["love"].toInt(), 50) << "she may have bought something on the way";
}

TEST_F(Earned, EverythingInTheTables)
{
    Do("clock 2026-06-10T08:00+09:00");
    Do("quiet on");
    const QByteArray picture = "\x89PNG" + QByteArray(100, 'x');
    for (const int each : {1, 2}) {
        him = each;
        Do("set love=99999 ring=999 chain=999");
        if (him == 2) {
            ASSERT_EQ(Call("/user/unlockBoyfriend", R"("cap_name":"ibe")").status, 200);
            Switch(2);
        }
        // Each message counts where it arrives; this is only their number.
        Do("did vuro 200");
        Do("did stamp 30");
        Do("did boyfriend_birthday");
        Do("item 3 60");
        Do(him == 1 ? "item 15 10" : "item 17 10");
        for (int i = 0; i < 60; ++i)
            EXPECT_EQ(Call("/boyfriend/present/send", "\"mst_item_id\":3,\"mst_boyfriend_id\":" + QByteArray::number(him)).status, 200);
        for (int i = 0; i < 10; ++i) Call("/pet/food/use", him == 1 ? R"("mst_item_id":15)" : R"("mst_item_id":17)");
        Call("/picture/ar/shoot");
        Call("/yamimode/buy", him == 1 ? R"("mst_yami_mode_effect_id":1)" : R"("mst_yami_mode_effect_id":3)");
        Send("PUT", Call("/user/profileimage").Data()["profile_url_put"].toString(), picture);
        Call("/trophy/check", R"("unlock_type":"first_setting_profile_photo")");
        ReadAll();
        OpenGifts();
        for (int day = 0; day < 30; ++day) { // some of them bring rain
            Do("clock +1d");
            Call("/home");
            Call("/pet/cameracheck");
        }
        ReadAll();
        for (int voice = 1; voice <= 5; ++voice)
            Call("/memories/watch/voice", "\"mst_memory_voice_message_id\":" + QByteArray::number(voice + (him - 1) * 10));
    }
    for (const int each : {1, 2}) {
        Switch(him = each);
        ReadAll(); // with the other one at her side there are more
        const QJsonValue memories = Memories();
        for (const QJsonValue &unlock : memories["unlocks"].toArray())
            EXPECT_TRUE(unlock["status"].toBool()) << "condition " << unlock["mst_unlock_id"].toInt() << " with " << him;
        EXPECT_EQ(memories["trophy"].toArray().size(), 12);
        EXPECT_EQ(memories["boyfriend_secret"].toArray().size(), 11);
    }
}

// With what a new player has, each where its button leads her.
TEST_F(Chat, EveryMissionCanBeDone)
{
    Do("clock 2026-12-12T08:00+09:00"); // a Saturday during the event
    Do("quiet on");
    static constexpr int daily = 26;
    Call("/mission/list");
    Do("set missions=[" + QStringList(daily, "{}").join(',') + ']');
    for (int i = 0; i < daily; ++i) Do(QString("set missions.%1.mst_mission_id=1 missions.%1.mst_mission_detail_id=%2").arg(i).arg(i + 1));

    const auto done = [&](const QString &path, const QByteArray &fields = {}) {
        EXPECT_EQ(Call(path, fields).status, 200) << qPrintable(path) << ' ' << fields.constData();
    };
    for (const char *page :
         {"info", "boyfriend", "otheralbum", "petcamera", "anniversary", "secret", "trophy", "messagealbum", "videoalbum", "stillalbum"})
        done("/mission/progressInfo", QByteArray("\"mission_type\":\"") + page + '"');
    for (const char *id : {"33", "34", "35"})
        for (const char *path : {"/story/main/buy", "/story/main/read"}) done(path, QByteArray("\"mst_main_story_id\":") + id);
    for (const char *id : {"104", "101"})
        for (const char *path : {"/story/sub/buy", "/story/sub/read"}) done(path, QByteArray("\"mst_sub_story_id\":") + id);
    done("/store/exchange", R"("mst_exchange_item_id":1,"number":5)");
    done("/store/exchange", R"("mst_exchange_item_id":2,"number":5)");
    for (int i = 0; i < 5; ++i) done("/boyfriend/present/send", R"("mst_item_id":3,"mst_boyfriend_id":1)");
    for (int i = 0; i < 5; ++i) done("/pet/food/use", R"("mst_item_id":15)");
    done("/friend/share");
    ASSERT_TRUE(Open(room));
    for (int i = 0; i < 40; ++i) {
        frames.clear();
        const bool stamp = i < 10;
        Write(stamp ? "stamp_01_01_01" : "おはよう", QString::number(i), stamp ? "stamp" : "message");
        ASSERT_TRUE(Wait([&] { return !frames.isEmpty(); }));
        Do("clock +10m"); // she may write again
    }
    const QJsonValue list = Call("/mission/list").Data();
    EXPECT_EQ(list["tbl_mission"].toArray().size(), daily);
    EXPECT_EQ(list["tbl_mission_event"].toArray().size(), 6);
    for (const char *kind : {"tbl_mission", "tbl_mission_event"})
        for (const QJsonValue &mission : list[QLatin1StringView(kind)].toArray())
            EXPECT_EQ(mission["achieve_check"], 1) << mission["mst_mission_detail_id"].toInt() << " " << mission["mission_count"].toInt();
}
