// What is new, what is earned, and what is hers for good.
#include "sandbox/Features.h"

using News = Features;

// The flags of home fall at different calls: the information at /mission/progressInfo, the stories
// at /story/list, and the shop a little after its list has been shown. Each check therefore asks
// home anew, and the order of the calls is itself what is tested.
TEST_F(News, HomeTellsOfWhatSheHasNotSeen)
{
    const auto home = [&] { return Call("/home").Data(); };
    EXPECT_EQ(home()["new_information"], true);
    Call("/mission/progressInfo", R"("mission_type":"info")");
    EXPECT_EQ(home()["new_information"], false);

    EXPECT_EQ(home()["new_stories"], 1);
    Call("/story/list");
    EXPECT_EQ(home()["new_stories"], 0);
    Read(33);
    EXPECT_EQ(home()["new_stories"], 1) << "the next one is open";

    // Row yields an undefined value while item 13 is not on the shelf, which is told apart from a
    // row whose is_new is false.
    const auto lamp = [&] { return Row(Call("/store/list").Data()["present"], "mst_exchange_item_id", 13); };
    EXPECT_EQ(home()["is_shops_new"], false);
    EXPECT_TRUE(lamp().isUndefined());
    EXPECT_EQ(Call("/store/exchange", R"("mst_exchange_item_id":13,"number":1)").status, 400);
    // Seven days of logging in bring the item into the shop; the exchange just before was refused
    // because it was not there yet.
    Do("set login_days=7");
    EXPECT_EQ(home()["is_shops_new"], true);
    EXPECT_EQ(lamp()["is_new"], true); // home asks for the list as well
    // The list right after home and the one a minute later both still say new. Only the list after
    // that says false, and the flag of home goes with it.
    Do("clock +1m");
    EXPECT_EQ(lamp()["is_new"], true);
    EXPECT_EQ(lamp()["is_new"], false);
    EXPECT_EQ(home()["is_shops_new"], false);
}

TEST_F(News, ARewardBelongsToItsDay)
{
    Do("clock 2026-12-21T12:00+09:00");
    // Gives the first of today's missions in the wanted state, or 0 if there is none. Here 1 is a
    // step done whose reward waits, and 2 one whose reward was taken.
    const auto step = [&](int achieved) {
        for (const QJsonValue &mission : Call("/mission/list").Data()["tbl_mission"].toArray())
            if (mission["achieve_check"].toInt() == achieved) return mission["mst_mission_detail_id"].toInt();
        return 0;
    };
    // Some step that is there today and tomorrow.
    Do("did vuro 10");
    const int detail = step(1);
    // A 0 would mean that nothing was achieved, and would then be written into tomorrow's missions
    // below.
    ASSERT_GT(detail, 0);
    const int present = Call("/presentbox/list").Data()["presentbox"][0]["id"].toInt();
    Do("clock +1d");
    Call("/mission/list");
    // Today's draw may lack yesterday's step, and the last check would then pass without testing
    // anything. So the same step is put into the first place, and only the day tells the two
    // apart.
    Do(QString("set missions.0.mst_mission_detail_id=%1").arg(detail));
    Call("/presentbox/receive", "\"tbl_present_ids\":[" + QByteArray::number(present) + ']');
    EXPECT_EQ(step(2), 0) << "she has yet to do it today";
}

TEST_F(News, NoMissionAsksForStoriesThatSheHasAllRead)
{
    // Counts how often one of the three story missions comes up in 28 daily lists. Each run turns
    // the clock back to the same date, so the runs differ only in her state and in the command
    // given before each list.
    const auto asked = [&](const QString &each = {}) { // in four weeks
        int times = 0;
        Do("clock 2026-12-21T12:00+09:00");
        for (int day = 0; day < 28; ++day) {
            if (!each.isEmpty()) Do(each);
            for (const QJsonValue &mission : Call("/mission/list").Data()["tbl_mission"].toArray())
                times += QList{18, 19, 25}.contains(mission["mst_mission_detail_id"].toInt());
            Do("clock +1d");
        }
        return times;
    };
    EXPECT_GT(asked(), 0);
    QStringList all;
    for (int id = 1; id < 500; ++id) all << QString::number(id);
    // The ids 1 to 499 stand for all stories, and arg puts them in at both places of %1. The day
    // of the missions is reset too, since the clock is about to go back.
    Do(QString("set mission_day=0 boyfriends.0.read_main_stories=[%1] boyfriends.0.read_sub_stories=[%1]").arg(all.join(',')));
    EXPECT_EQ(asked(), 0);
    Do("set boyfriends.0.read_sub_stories=[101,102,104]");
    // Holding login_days at 0 before each list keeps her from her third day, so the unread story
    // stays shut and no mission may ask for it. The next run lets the days count, and the missions
    // return.
    EXPECT_EQ(asked("set login_days=0"), 0) << "the last one opens on her third day";
    EXPECT_GT(asked(), 0);

    const auto stars = [&] { return Call("/mission/list").Data()["tbl_mission_event"].toArray().size(); };
    // The event missions are emptied so that the next list draws them anew, now for one who has
    // read nearly everything.
    Do("set event_missions=[]");
    EXPECT_EQ(stars(), 4);
    Do("set love=300");
    Call("/user/unlockBoyfriend", R"("cap_name":"ibe")");
    EXPECT_EQ(stars(), 6) << "there are his stories now";
}

// The event ends at midnight by the calendar, although the day of the game turns only at six in
// the morning.
TEST_F(News, AnEventEnds)
{
    Do("clock 2027-12-31T23:00+09:00");
    const auto stars = [&] { return Call("/mission/list").Data()["tbl_mission_event"].toArray().size(); };
    EXPECT_EQ(stars(), 6);
    Do("clock 2028-01-01T00:01+09:00");
    const int before = Call("/home").Data()["now_presents"].toInt();
    // Done after the end, so it must count for nothing.
    Do("did vuro 30");
    EXPECT_EQ(stars(), 0);
    // No event row is listed once the event is over, so the clock goes back to see whether mission
    // 27 has counted the 30. The presents that she had must still be there as well.
    Do("clock 2027-12-31T23:00+09:00");
    EXPECT_EQ(Row(Call("/mission/list").Data()["tbl_mission_event"], "mst_mission_detail_id", 27)["mission_count"], 0);
    EXPECT_GE(Call("/home").Data()["now_presents"].toInt(), before);
}

TEST_F(News, WhatHeGivesArrives)
{
    Do("reward 104"); // a stamp group
    Call("/presentbox/receive", R"("tbl_present_ids":[1])");
    EXPECT_TRUE(Call("/stamp/list").Data()["stamp"].toArray().contains(3));

    Do("say call_01_03 type=video after=0");
    const QJsonValue rows = Call("/chat/list", R"("mst_boyfriend_id":1,"recent_created_at":0)").Data()["timeline_components"];
    const auto films = [&] { return Call("/memories/list").Data()["memories"]["memory_video_messages"]; };
    // The message gets its id only when it is sent, so the id is taken from the chat.
    const QByteArray call = R"("mst_boyfriend_id":1,"message_id":")" + Row(rows, "type", "video")["message_id"].toString().toLatin1() + '"';
    EXPECT_EQ(films().toArray().size(), 0);
    // Receiving the call twice is no error, as an answer may get lost, but the film enters her
    // memories once.
    for (int i = 0; i < 2; ++i) EXPECT_EQ(Call("/chat/call/receive", call).status, 200);
    EXPECT_EQ(films().toArray().size(), 1);
    EXPECT_EQ(films()[0]["mst_memory_video_message_id"], 3);
    EXPECT_EQ(films()[0]["is_watched"], false);

    // A kind of which one is enough does not come again while the first lies unopened.
    Do("set love=90000");
    // Twelve gifts are enough for the same kind to be drawn again, which is the case wanted here.
    for (int i = 0; i < 12; ++i) Call("/store/gift/send", R"("mst_gacha_id":8,"number":1)");
    QSet<int> kinds;
    for (const QJsonValue &gift :
         Call("/chat/list", R"("mst_boyfriend_id":1,"recent_created_at":0)").Data()["timeline_components"].toArray()) {
        if (gift["type"] != "gift") continue;
        const QByteArray id = gift["message_id"].toString().toLatin1();
        for (const QJsonValue &item : Call("/chat/gift", R"("mst_boyfriend_id":1,"message_id":")" + id + '"').Data()["items"].toArray()) {
            const int kind = item["mst_item_id"].toInt();
            // Kinds below 101 may come in any number, and an item with a substitute has already
            // been replaced, so neither counts as a repeat.
            if (kind < 101 || !item["substitute_item"].isNull()) continue;
            EXPECT_FALSE(kinds.contains(kind)) << kind;
            kinds << kind;
        }
    }
    // Without several kinds in the set the check for repeats would prove little.
    EXPECT_GT(kinds.size(), 3);
}

// She is with the second boyfriend after unlocking him. The story costs 2 of her 10 chain there,
// and buying it again with the first leaves the 8 as they are.
TEST_F(News, ACrossStoryIsPaidOnceForBoth)
{
    Do("set love=300 chain=10");
    Call("/user/unlockBoyfriend", R"("cap_name":"ibe")");
    const auto buy = [&] { return Call("/story/sub/buy", R"("mst_sub_story_id":131)").Data()["user_chain"].toInt(); };
    EXPECT_EQ(buy(), 8);
    Switch(1);
    EXPECT_EQ(buy(), 8);
    EXPECT_EQ(Row(Call("/story/list").Data()["cross_stories"], "mst_sub_story_id", 131)["is_purchase"], true);
}

TEST_F(News, WhatHeAsksHerOpensWithTheirStory)
{
    // An undefined answer means that the question is not open yet, an empty one that it is open
    // and unanswered.
    const auto answer = [&](int question) { return Row(Call("/user/info").Data()["ums"], "mst_um_id", question)["answer"]; };
    EXPECT_EQ(answer(2), "花");
    EXPECT_EQ(answer(4), "") << "may be answered";
    EXPECT_TRUE(answer(5).isUndefined());
    Read(33);
    EXPECT_EQ(answer(5), "");

    // The code is put straight behind the first field, so it is either empty or begins with a
    // comma.
    const auto link = [&](const char *what, const char *code) {
        return Call(QString("/apilinkag/") + what, QByteArray(R"("is_cooperation_on":true)") + code);
    };
    const auto live = [&](const char *place, const char *where) {
        return Call("/user/address", QByteArray("\"place_key\":\"") + place + "\"," + where).Data()["city_code"];
    };
    EXPECT_EQ(live("companyArea", R"("latitude":43.0,"longitude":141.3)"), "01100");
    EXPECT_EQ(link("weather", "").Code(), "20030") << "it is the weather of her home";
    EXPECT_EQ(live("homeArea", R"("latitude":34.7,"longitude":135.5)"), "27100");
    // Reporting her work place after her home must not move the city of the user, which stays
    // 27100.
    live("companyArea", R"("latitude":43.0,"longitude":141.3)");
    EXPECT_EQ(Call("/user/info").Data()["user"]["city_code"], "27100");
    EXPECT_EQ(link("weather", "").status, 200);

    EXPECT_EQ(link("calendar", R"(,"auth_code":"")").status, 400);
    EXPECT_EQ(link("calendar", R"(,"auth_code":"code")").status, 400) << "of another service";
    EXPECT_EQ(link("calendar", R"(,"auth_code":"stand-in-1")").status, 200);
    Do("set love=300");
    Call("/user/unlockBoyfriend", R"("cap_name":"ibe")");
    // An empty code was refused above, when nobody had been linked yet.
    EXPECT_EQ(link("calendar", R"(,"auth_code":"")").status, 200) << "she has signed in for the other one";
}

TEST_F(News, SharingCountsHoweverSheDoesIt)
{
    for (const char *path : {"/picture/share", "/friend/share"}) {
        Call("/mission/list");
        // Both ways of sharing start from the same untouched mission in the first place. Otherwise
        // the second path would pass on what the first one did. The list before it makes sure that
        // there is a first place.
        Do("set missions.0.mst_mission_detail_id=23 missions.0.achieve_check=0 missions.0.mission_count=0");
        Call(path);
        EXPECT_EQ(Row(Call("/mission/list").Data()["tbl_mission"], "mst_mission_detail_id", 23)["achieve_check"], 1) << path;
    }
}

TEST_F(News, HisMessagesReachHerPhone)
{
    Call("/user/devicetoken", R"("device_token":"phone-1")");
    // Fetching also empties: what was handed over once does not come a second time.
    const auto arrived = [&] { return QJsonDocument::fromJson(Send("GET", "/push/phone-1").body).array(); };
    Do("say おかえり after=0");
    const QJsonArray news = arrived();
    ASSERT_EQ(news.size(), 1);
    EXPECT_EQ(news[0]["notification"]["title"], "オル");
    EXPECT_EQ(news[0]["notification"]["body"], "おかえり");
    EXPECT_TRUE(arrived().isEmpty());
    // With both times at 0 he has long been silent, so he writes as soon as she opens home.
    Do("set boyfriends.0.spoke_at=0 boyfriends.0.heard_at=0");
    EXPECT_GT(Call("/home").Data()["new_messages"].toInt(), 1);
    EXPECT_TRUE(arrived().isEmpty()) << "she sees it at home";

    Do("set love=300");
    Call("/user/unlockBoyfriend", R"("cap_name":"ibe")"); // she is with the other one now
    const auto open = [&](const QString &id) { return Call("/push/unsealed", R"("message_id":")" + id.toLatin1() + '"'); };
    // The answer names the boyfriend who wrote the message, not the one she is with.
    EXPECT_EQ(open(news[0]["data"]["message_id"].toString()).Data()["boyfriend"]["mst_boyfriend_id"], 1);
    EXPECT_EQ(open("99-1-1").status, 400) << "somebody else's";

    Do("push event_start title=夏祭り");
    EXPECT_EQ(arrived()[0],
              (QJsonObject{{"notification",
                            QJsonObject{{"title", "ヴェルミナ"}, {"body", "イベント「夏祭り」が始まりました"}, {"icon", "notice_small"}}},
                           {"data", QJsonObject()}}));
    QString why;
    // Called directly because the command has to be refused.
    EXPECT_FALSE(server.Command("push nothing", &why));
    Call("/settings/update",
         R"("bgm_flag":true,"bgm_volume":1,"se_volume":1,"voice_volume":1,"message_speed":1,"is_push_notification":false)");
    Do("push event_start title=夏祭り");
    EXPECT_TRUE(arrived().isEmpty());
}

// The same phone is registered by one account after another. Each message is written while the
// phone belongs to one of them and fetched when it belongs to another or to none, so the owner has
// to be looked up when the message goes out.
TEST_F(News, APhoneHearsOnlyFromTheBoyfriendOfItsAccount)
{
    const auto arrived = [&] { return QJsonDocument::fromJson(Send("GET", "/push/phone-1").body).array().size(); };
    Call("/user/devicetoken", R"("device_token":"phone-1")");
    Do("say おかえり"); // waits for the former player
    Create();
    Meet();
    Call("/user/devicetoken", R"("device_token":"phone-1")");
    Do("player 1");
    Do("say どこ？");
    EXPECT_EQ(arrived(), 0);
    Do("player 2");
    Do("say おはよう");
    EXPECT_EQ(arrived(), 1);
    Do("say まだ？");
    Call("/user/takeover/setpassword", R"("takeover_password":"himitsu99")");
    const QByteArray id = Call("/user/info").Data()["user"]["takeover_id"].toString().toLatin1();
    // The new code replaces the old one at once, but the phone is not registered for it until
    // after the login.
    code = Call("/user/takeover", R"("device":"new","takeover_password":"himitsu99","takeover_id":")" + id + '"')
               .Data()["user_code"]
               .toString();
    EXPECT_EQ(arrived(), 0) << "her old phone still shows what he wrote";
    Login();
    Call("/user/devicetoken", R"("device_token":"phone-1")");
    Do("say ついた？");
    Call("/user/delete");
    Do("say もしもし");
    EXPECT_EQ(arrived(), 0);
}

// The same command is given after each turn of the clock, so what comes depends only on the hour
// and on who spoke last.
TEST_F(News, HeGoesOnWithHisDayWhileTheGameIsClosed)
{
    Call("/user/devicetoken", R"("device_token":"phone-1")");
    Do("clock 2026-12-23T20:05+09:00");
    Do("quick on");
    Call("/home"); // his first words
    const auto came = [&] { return QJsonDocument::fromJson(Send("GET", "/push/phone-1").body).array().size(); };
    Do("away on");
    EXPECT_EQ(came(), 0) << "they have just talked";
    Do("clock +2d");
    Do("away on");
    EXPECT_GT(came(), 0);
    Do("away on");
    EXPECT_EQ(came(), 0) << "he waits for her answer";
    Do("clock 2026-12-28T05:10+09:00");
    Do("away on");
    EXPECT_EQ(came(), 0) << "he is up, she is not";
    Do("clock 2026-12-28T07:10+09:00");
    Do("away on");
    EXPECT_GT(came(), 0);
    Do("away off");
}
