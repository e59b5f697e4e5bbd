/*
 * These tests play the phone against a running sandbox server and check what it answers, keeps and
 * refuses. Create and Meet bring a player to where most of the tests begin, Call makes the calls
 * of the game, and Send makes plain requests with headers of their own. Do gives the server
 * commands that set her state, move its clock or order a fault, so days and failures come without
 * waiting. The fixture holds the code, the token and the room of the player, and Login has to
 * follow whenever the code changes.
 */
#include "sandbox/Client.h"

#include <QDir>
#include <QFile>
#include <QTcpSocket>
#include <QUrl>

// Only an object at the top is taken. An array has to be wrapped in one and picked out again, as
// is done with "e" in the test of the faults.
static QJsonValue Parsed(const char *json) { return QJsonDocument::fromJson(json).object(); }

TEST_F(Phone, APlayerSurvivesARestartOfTheServer)
{
    Create();
    Meet();
    Call("/tutorial/update", R"("step":100)");
    Do("set love=500");
    // The clock is moved before the restart, because the time that was set has to survive along
    // with the player.
    Do("clock 2026-12-24T12:00+09:00");
    Restart();
    const QJsonValue info = Call("/user/info").Data(); // the token still counts, too
    EXPECT_EQ(info["user"]["love"], 500);
    EXPECT_EQ(info["boyfriend"]["room_id"], room);
    EXPECT_EQ(info["tutorial_steps"].toArray(), QJsonArray({100}));
    // Noon in Japan is 03:00 in UTC. The clock runs on during the restart, so whole minutes are
    // compared and not seconds.
    EXPECT_EQ(Call("/user/info").Json()["common"]["server"].toInt() / 60,
              QDateTime::fromString("2026-12-24T03:00Z", Qt::ISODate).toSecsSinceEpoch() / 60);
}

// The app and the server share their records, so these were written by hand from the description of the calls.
TEST_F(Phone, RepliesLookAsDescribed)
{
    Create();
    // Before they meet there is still a full record, with -1 for nobody, so the app finds each
    // field that it reads.
    EXPECT_EQ(Call("/user/info").Data()["boyfriend"], Parsed(R"({"mst_boyfriend_id": -1, "room_id": "", "weather_cap_flag": 0,
        "cal_last_fetched_date": 0, "chat_sendable_count": 0, "recovery_last_datetime": 0})"));
    Meet();
    Do("clock 2026-12-24T12:00+09:00");
    // The time of the last recovery is the very moment that the clock was set to, and the room
    // gets a fixed name, so that the whole reply can be compared.
    Do("set boyfriends.0.recovery_last_datetime=1798081200 boyfriends.0.room_id=room");
    EXPECT_EQ(Call("/user/changeactive", R"("mst_boyfriend_id":"1")").Data(), Parsed(R"({"boyfriend": {"mst_boyfriend_id": 1,
        "room_id": "room", "chat_sendable_count": 30, "recovery_last_datetime": 1798081200}})"));
    EXPECT_EQ(Call("/user/um/update", R"("mst_um_id":4,"answer":"はな")").Data()["information"],
              Parsed(R"({"mst_um_id": 4, "answer": "はな"})"));
    EXPECT_EQ(Call("/settings/reset").Data()["settings"], Parsed(R"({"bgm_flag": true, "bgm_volume": 100, "se_volume": 100,
        "voice_volume": 100, "message_speed": 4, "is_push_notification": true})"));
    const QJsonObject common = Call("/home").Json()["common"].toObject();
    // QJsonObject gives its keys sorted, so this also fails if a field is added.
    EXPECT_EQ(common.keys(), QStringList({"is_master_update", "is_new_date", "server"}));
    EXPECT_TRUE(common["server"].toInt() > 0 && common["is_master_update"].isBool() && common["is_new_date"].isBool());
}

TEST_F(Phone, AWrongTypeFailsTheWholeCall)
{
    Create();
    Meet();
    // Each of these has a value of nearly the right kind: a number for a string, a string or a
    // fraction for a whole number, a number for a flag.
    const QList<QPair<QString, QByteArray>> wrong{{"/user/changeactive", R"("mst_boyfriend_id":1)"},
                                                  {"/tutorial/update", R"("step":"100")"},
                                                  {"/tutorial/update", R"("step":100.5)"},
                                                  {"/settings/update", R"("bgm_flag":1)"},
                                                  {"/user/um/update", R"("mst_um_id":1,"answer":7)"}};
    const QJsonValue before = Call("/user/info").Data();
    for (const auto &[path, fields] : wrong) {
        const Answer answer = Call(path, fields);
        EXPECT_EQ(answer.status, 400) << fields.constData();
        // The name of the wrong field is the last one before a colon. From
        // "mst_um_id":1,"answer":7 the cut leaves mst_um_id":1,"answer, and its last piece between
        // quotes is answer.
        const QString field = fields.mid(1, fields.lastIndexOf("\":") - 1).split('"').last();
        EXPECT_TRUE(answer.Json()["error"][0]["error_message"].toString().contains(field)) << answer.body.constData();
    }
    // Nothing may have been written before the wrong field was found.
    EXPECT_EQ(Call("/user/info").Data(), before);
}

TEST_F(Phone, EveryFaultHappensOnDemandAndOnceMeansOnce)
{
    Create();
    Meet();
    // Orders one fault for /home and calls twice: the first answer is returned to be looked at,
    // and the second must be an ordinary 200, or the fault has lasted too long.
    const auto during = [&](const QString &fault) {
        Do("fault /home " + fault + " once");
        const Answer answer = Call("/home");
        EXPECT_EQ(Call("/home").status, 200) << qPrintable(fault);
        return answer;
    };
    // The whole argument is in quotes because the message contains a space. Both codes share that
    // one message, and they come back in the order given.
    const Answer both = during("code=10012,10100 \"message=ただいま メンテナンス中\"");
    EXPECT_EQ(both.status, 400);
    EXPECT_EQ(both.Json()["error"], Parsed(R"({"e": [{"code": "10012", "error_message": "ただいま メンテナンス中"},
        {"code": "10100", "error_message": "ただいま メンテナンス中"}]})")["e"]);
    EXPECT_EQ(during("status=403").status, 403);
    EXPECT_EQ(during("status=204").status, 204);
    const Answer proxy = during("html");
    EXPECT_TRUE(proxy.status == 502 && proxy.body.startsWith("<html>"));
    EXPECT_TRUE(during("empty").Data().isUndefined());
    // A body that cannot be parsed becomes an empty object here, as the phone would see it.
    EXPECT_TRUE(during("broken").Json().toObject().isEmpty());
    // To the phone both look the same: no status, because no answer came.
    EXPECT_EQ(during("drop").status, 0);
    EXPECT_EQ(during("lose").status, 0);
    QElapsedTimer time;
    time.start();
    EXPECT_EQ(during("delay=0.3").status, 200);
    EXPECT_GE(time.elapsed(), 300);
    // The two are counted over all paths together. The next two calls use them up, so the third is
    // answered properly and can show that the settings were not touched.
    Do("fault * no times=2");
    EXPECT_EQ(Call("/ngword/check", R"("first_text":"花","second_text":"山田")").Data()["is_check_success"], false);
    EXPECT_EQ(Call("/settings/update", R"("bgm_flag":false,"bgm_volume":1,"se_volume":1,"voice_volume":1,"message_speed":1,)"
                                       R"("is_push_notification":false)")
                  .Data()["is_update_success"],
              false);
    EXPECT_EQ(Call("/user/info").Data()["user"]["bgm_volume"], 100) << "and nothing was done";
    QString why;
    EXPECT_FALSE(server.Command("fault /home explode", &why));
    EXPECT_TRUE(why.contains("explode"));
}

TEST_F(Phone, ALostAnswerChargesOnce)
{
    Create();
    Meet();
    Do("set love=700");
    // The server does the work and only its answer is dropped. She therefore pays 200 of her 700
    // although she hears nothing, and the second try is refused instead of taking another 200.
    Do("fault /user/unlockBoyfriend drop once");
    EXPECT_EQ(Call("/user/unlockBoyfriend", R"("cap_name":"ibe")").status, 0);
    // One request has arrived, so the call was not repeated on the way.
    EXPECT_EQ(server.Requests("/user/unlockBoyfriend").size(), 1);
    EXPECT_EQ(Call("/user/unlockBoyfriend", R"("cap_name":"ibe")").status, 400);
    EXPECT_EQ(Call("/user/info").Data()["user"]["love"], 500);
    EXPECT_EQ(Call("/todaysword/unlock", R"("mst_todays_word_id":3)").status, 200);
    EXPECT_EQ(Call("/todaysword/unlock", R"("mst_todays_word_id":3)").status, 400);
    Do("set love=0");
    EXPECT_EQ(Call("/yamimode/buy", R"("mst_yami_mode_effect_id":1)").status, 400);
    // A purchase that she could not pay must not have switched the mode on either.
    EXPECT_EQ(Call("/home").Data()["boyfriend"]["is_yami_mode"], false);
}

TEST_F(Phone, AnAccountMovesToAnotherPhone)
{
    Create();
    Meet();
    EXPECT_EQ(Call("/user/takeover/setpassword", R"("takeover_password":"short")").status, 400);
    EXPECT_EQ(Call("/user/takeover/setpassword", R"("takeover_password":"himitsu99")").status, 200);
    const QByteArray id = Call("/user/info").Data()["user"]["takeover_id"].toString().toLatin1();
    const auto move = [&](const QByteArray &password) {
        return Call("/user/takeover", R"("device":"new","takeover_id":")" + id + R"(","takeover_password":")" + password + '"');
    };
    EXPECT_EQ(move("himitsu98").Code(), "10000");
    // The fresh code is kept apart for now, because the old one is still needed to see what the
    // old phone is told.
    const QString fresh = move("himitsu99").Data()["user_code"].toString();
    // The old phone hears it at its next call, and at each start: one code ends the account there, the other is told to her.
    for (const auto &told : {Call("/home"), Call("/login", R"("user_code":")" + code.toLatin1() + '"')}) {
        EXPECT_EQ(told.Code(), "10015");
        EXPECT_TRUE(told.body.contains("20006") && told.body.contains("別の端末")) << told.body.toStdString();
    }
    code = fresh;
    Login();
    EXPECT_EQ(Call("/user/info").Data()["boyfriend"]["room_id"], room);
    // Five wrong passwords in a row bring the pause. The wrong one before them was followed by a
    // right one.
    for (int i = 0; i < 5; ++i) EXPECT_EQ(move("wrong-one").Code(), "10000");
    // After two and a half minutes the right password is refused too, with 8 minutes still told.
    // Eight more are enough, so the try during the pause has not made it longer.
    Do("clock +150s");
    const Answer pause = move("himitsu99");
    EXPECT_EQ(pause.Code(), "20007") << "the password can be guessed, or is said to be wrong";
    EXPECT_TRUE(pause.body.contains("あと8分")) << pause.body.toStdString();
    Do("clock +8m");
    // The same id and password work for a second move, and each move gives a new code.
    code = move("himitsu99").Data()["user_code"].toString();
    Login();

    EXPECT_EQ(Call("/user/delete").Data()["is_delete_success"], true);
    EXPECT_EQ(Call("/login", R"("user_code":")" + code.toLatin1() + '"').Code(), "10015");
}

TEST_F(Phone, NoSecretStandsAnywhereInTheClear)
{
    Create();
    Call("/user/takeover/setpassword", R"("takeover_password":"himitsu99")");
    Call("/user/devicetoken", R"("device_token":"push-0123456789")");
    QString seen;
    for (const auto &request : server.Requests()) seen += request.request;
    // The name of the field has to be there, or an empty log would pass the checks below.
    EXPECT_TRUE(seen.contains("user_code"));
    // Stopped first, so that its files no longer change while they are read.
    server.Stop();
    QByteArray kept;
    for (const auto &name : QDir(folder.path()).entryList(QDir::Files)) {
        QFile file(folder.filePath(name));
        ASSERT_TRUE(file.open(QFile::ReadOnly));
        kept += file.readAll();
    }
    EXPECT_TRUE(kept.contains("takeover_password"));
    for (const QString &secret : {code, token, QString("himitsu99")}) {
        EXPECT_FALSE(seen.contains(secret));
        EXPECT_FALSE(kept.contains(secret.toUtf8()));
    }
    EXPECT_FALSE(seen.contains("push-0123456789"));
}

TEST_F(Phone, TheDayTurnsAtSixInTheMorningInJapan)
{
    // Set before she is created, so that her first day is still the 23rd: it is five in the
    // morning, an hour before the day turns.
    Do("clock 2026-12-24T05:00+09:00");
    Create();
    Meet();
    // Asking is what gives the bonus, so each call of this may change her presents.
    const auto isGranted = [&] { return !Call("/loginbonus").Data()["granted_item"].toArray().isEmpty(); };
    EXPECT_FALSE(isGranted()) << "before the tutorial is done";
    for (const char *step : {"100", "101", "102"}) Call("/tutorial/update", QByteArray("\"step\":") + step);
    EXPECT_TRUE(isGranted());
    EXPECT_EQ(Call("/todaysword/login").Data()["mst_todays_word_detail_ids"].toArray().size(), 1);
    // Only what has to stay the same when asked again on the same day.
    const auto told = [&] { return QJsonArray{Call("/loginbonus").Data()["bonus_history"], Call("/todaysword/login").Data()}; };
    const QJsonArray first = told();
    Do("clock 2026-12-24T05:59+09:00");
    EXPECT_EQ(told(), first) << "the first answer may have got lost";
    Do("clock 2026-12-24T06:00+09:00");
    EXPECT_TRUE(isGranted());
    EXPECT_EQ(Call("/todaysword/login").Data()["mst_todays_word_detail_ids"].toArray().size(), 1);
    EXPECT_EQ(Call("/home").Data()["now_presents"], 4); // two campaigns, two days
    Do("clock 2027-01-03T06:00+09:00");
    const QJsonValue history = Call("/loginbonus").Data()["bonus_history"][0];
    // She came on the 23rd, the 24th and the 3rd, which makes three, however many days lie
    // between.
    EXPECT_EQ(history.toArray().size(), 3) << "days count when she comes, not by the calendar";
}

TEST_F(Phone, WhatStandsAllYearNeverEnds)
{
    // A date years after the events of the game, so that only what has no end is left.
    Do("clock 2031-05-01T12:00+09:00");
    Create();
    Meet();
    for (const char *step : {"100", "101", "102"}) Call("/tutorial/update", QByteArray("\"step\":") + step);
    EXPECT_FALSE(Call("/loginbonus").Data()["granted_item"].toArray().isEmpty());
    EXPECT_GE(Call("/mission/list").Data()["tbl_mission"].toArray().size(), 4);
    const QJsonValue store = Call("/store/list").Data();
    for (const char *shelf : {"present", "pet_food", "gift_buy"})
        EXPECT_FALSE(store[QLatin1StringView(shelf)].toArray().isEmpty()) << shelf;
}

TEST_F(Phone, HisWordsOfTheDayBeginAnew)
{
    Create();
    Meet();
    const auto today = [this] { return Call("/todaysword/login").Data()["mst_todays_word_detail_ids"].toArray(); };
    const QJsonArray first = today();
    ASSERT_EQ(first.size(), 1);
    // The set drops repeats, so its size tells how many different words there were.
    QSet<int> heard{first[0].toInt()};
    for (int days = 1; days < 40; ++days) {
        Do("clock +1d");
        const QJsonArray word = today();
        ASSERT_EQ(word.size(), 1) << days;
        if (word != first) {
            heard << word[0].toInt();
            continue;
        }
        // With seven words, say, the first returns after seven days and seven have been heard. Had
        // another one come twice before that, the set would be smaller than the number of days.
        EXPECT_EQ(heard.size(), days) << "each of them once, before they come again";
        const QJsonValue set = Call("/memories/list").Data()["memories"]["todays_word_details"][0];
        EXPECT_EQ(set["max_word_no"].toInt(), days) << "she keeps those that she knows";
        return;
    }
    // Forty days without the first word returning means that there is no round, or one too long
    // for this test.
    FAIL() << "they never came again";
}

TEST_F(Phone, AnAchievementIsAnnouncedOnceAndItsRewardGivenOnce)
{
    Create();
    Meet();
    EXPECT_GT(Call("/home").Data()["event_mission_newbadge_count"].toInt(), 0);
    Call("/mission/list");
    EXPECT_EQ(Call("/home").Data()["event_mission_newbadge_count"], 0);
    Do("did vuro 50");
    const QJsonValue news = Call("/mission/toast").Data();
    EXPECT_TRUE(news["toast"].toArray().contains(Parsed(R"({"mst_boyfriend_id": 1, "toast_type": "trophy", "mst_id": 2})")))
        << qPrintable(QJsonDocument(news.toObject()).toJson());
    // The same news is repeated for a while and gone ten minutes later, so a lost answer costs her
    // nothing.
    EXPECT_EQ(Call("/mission/toast").Data(), news) << "the first answer may have got lost";
    Do("clock +10m");
    EXPECT_TRUE(Call("/mission/toast").Data()["toast"].toArray().isEmpty());
    EXPECT_EQ(Call("/memories/rewarded/trophy", R"("mst_trophy_id":2)").status, 200);
    EXPECT_EQ(Call("/memories/rewarded/trophy", R"("mst_trophy_id":2)").status, 400);
    EXPECT_EQ(Call("/memories/rewarded/trophy", R"("mst_trophy_id":1)").status, 400);

    // A day of theirs is announced on that day alone: who comes later finds it among her memories.
    const auto days = [&] {
        QStringList days;
        for (const QJsonValue &toast : Call("/mission/toast").Data()["toast"].toArray())
            if (toast["toast_type"] == "anniversary") days << QString::number(toast["mst_id"].toInt());
        return days.join(' ');
    };
    Do("clock +7d");
    EXPECT_EQ(days(), "1");
    // Together with the seven days this is a hundred. The second of their days fell in between and
    // is passed over, yet its reward can still be collected below.
    Do("clock +93d");
    EXPECT_EQ(days(), "3") << "not the month that she missed";
    EXPECT_EQ(Call("/memories/rewarded/anniversary", R"("mst_anniversary_id":2)").status, 200);
}

TEST_F(Phone, FilesComeWholeOrInPartsAndNothingElseDoes)
{
    const QString file = "/content/catalog.json";
    const Answer whole = Send("GET", file);
    // The ranges below begin at byte 1000, so the file has to be longer than that.
    ASSERT_GT(whole.body.size(), 1000);
    EXPECT_TRUE(Send("HEAD", file).headers.contains("Content-Length: " + QByteArray::number(whole.body.size())));
    const Answer rest = Send("GET", file, {}, {"Range: bytes=1000-"});
    EXPECT_EQ(rest.status, 206);
    EXPECT_EQ(rest.body, whole.body.mid(1000));
    // Both ends of a range are included, so 10-19 is ten bytes.
    EXPECT_EQ(Send("GET", file, {}, {"Range: bytes=10-19"}).body, whole.body.mid(10, 10));
    EXPECT_EQ(Send("GET", file, {}, {"Range: bytes=99999999-"}).status, 416);
    // The file no longer bears the tag that was asked for, so the whole of it is sent: a rest
    // would not fit the part that the phone has.
    EXPECT_EQ(Send("GET", file, {}, {"Range: bytes=1000-", "If-Range: \"old\""}).body, whole.body);
    EXPECT_TRUE(Send("GET", "/s/mivu/news/list?mode=app").body.contains("<html"));
    // The way out of the folder is tried plainly and percent-encoded, as the second only shows
    // after decoding.
    for (const char *path :
         {"/content/../game/master.json", "/content/%2e%2e/game/master.json", "/content//etc/passwd", "/content/", "/control"})
        EXPECT_GE(Send("GET", path).status, 400) << path;
    EXPECT_EQ(Send("POST", "/control", "set love=1").status, 403) << "a web page could do that";
}

// Every user of the computer reaches the port of the server that comes with the game.
TEST_F(Phone, APrivateServerAnswersOnlyItsGame)
{
    Create();
    Meet();
    server.Stop();
    // The same folder is used again, so her token from before still counts and only the key is
    // new.
    ASSERT_TRUE(server.Start({.Folder = folder.path(), .IsPrivate = true}));
    const QByteArray right = "X-Velmina-Key: " + server.Key(), wrong = "X-Velmina-Key: " + QByteArray(server.Key().size(), '0'),
                     hers = "Authorization: Bearer " + token.toLatin1();
    ASSERT_GE(server.Key().size(), 32);
    const struct {
        const char *method, *path;
        QByteArray body;
    } calls[] = {{"GET", "/content/catalog.json", {}}, {"POST", "/user/info", "{}"}, {"GET", "/push/phone-1", {}}};
    for (const auto &[method, path, body] : calls) {
        // Her token goes along in all three cases, which shows that it cannot take the place of
        // the key.
        EXPECT_EQ(Send(method, path, body, {hers}).status, 403) << path;
        EXPECT_EQ(Send(method, path, body, {hers, wrong}).status, 403) << path;
        EXPECT_EQ(Send(method, path, body, {hers, right}).status, 200) << path;
    }
    // The commands are closed in this mode even to the right key. The header for them is sent as
    // well, so that its absence is not the reason.
    for (const QByteArray &key : {wrong, right}) EXPECT_EQ(Send("POST", "/control", "show", {"X-Sandbox: 1", key}).status, 403);
    EXPECT_EQ(Send("GET", "/s/mivu/news/list?mode=app").status, 200) << "a browser has no key";

    // It would all be in the game's memory before the key is looked at.
    const QByteArray large(32 << 20, ' ');
    // No status at all, since the connection ends before the body has been taken in.
    EXPECT_EQ(Send("POST", "/user/info", large, {hers, wrong}).status, 0) << "a stranger may send what he likes";
    EXPECT_EQ(Send("POST", "/user/info", large, {hers, right}).status, 400) << "its own game's is read";
    // One connection serves forty requests of over 1000 bytes each. Together they pass 40000
    // bytes, so a limit for those without a key must count each request by itself and not the
    // whole connection.
    QTcpSocket browser;
    browser.connectToHost(QHostAddress::LocalHost, quint16(QUrl(server.Url()).port()));
    for (int page = 0; page < 40; ++page) {
        browser.write("GET /s/mivu/news/list HTTP/1.1\r\nHost: here\r\nCookie: " + QByteArray(1000, 'c') + "\r\n\r\n");
        ASSERT_TRUE(browser.waitForReadyRead()) << "after " << page << " pages";
        browser.readAll();
    }
}

TEST_F(Phone, HerPicture)
{
    Create();
    // The addresses for sending and fetching come with this first answer and are used from it
    // throughout.
    const QJsonValue before = Call("/user/profileimage").Data();
    EXPECT_EQ(before["is_image_exists"], false);
    EXPECT_EQ(Send("PUT", before["profile_url_put"].toString(), "<html>").status, 415);
    // Only the first four bytes are those of a PNG, and that is enough to be accepted. The length
    // shows that a larger body comes back whole.
    const QByteArray png = "\x89PNG" + QByteArray(50000, 'x');
    EXPECT_EQ(Send("PUT", before["profile_url_put"].toString(), png).status, 200);
    EXPECT_EQ(Call("/user/profileimage").Data()["is_image_exists"], true);
    EXPECT_EQ(Send("GET", before["profile_url_get"].toString()).body, png);
    EXPECT_EQ(Send("PUT", server.Url() + "/profile/other", png).status, 404);
}
