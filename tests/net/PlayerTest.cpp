/*
 * Drives the player's data through a running game and its test server, from settings and answers
 * to tutorial steps, old saves, versions and the game's clock. A test changes state through
 * PlayerDataManager, player or versions, lets time pass with Step() or StepUntil(), and compares
 * what is in memory, what is on the device and what the server was asked. Much of this state is
 * static and shared, so the order of calls within a test matters. A fault is set just before the
 * request it is meant for.
 */
#include "Game.h"

class PlayerTest : public Game {
public:
    // Reads the record from the store and not from memory, so that a test can tell a setting that
    // was changed from one that was saved.
    std::optional<PlayerDataManager::ApplicationSettingSave> Saved()
    {
        return LoadRecord<PlayerDataManager::ApplicationSettingSave>(u"ApplicationSettingSave"_s);
    }
};

TEST_F(PlayerTest, SavesSettingsOnceAfterAPauseAndBeforeItsEnd)
{
    Step(1.2);
    PlayerDataManager::SetBgmVol(30);
    // Values out of range are refused, not clamped: 101 leaves the 30 in place, and -1 does not
    // bring seVol to 0, as the checks below show.
    PlayerDataManager::SetBgmVol(101);
    PlayerDataManager::SetSeVol(-1);
    PlayerDataManager::SetMsgSpeed(6);
    Step(2);
    EXPECT_EQ(Saved()->bgmVol, 100); // a change alone saves nothing
    player->ResetPasswordForDeviceChanges();
    Step(.7);
    // The pause counts from the latest request. The first is made at 0 and this one at .7; the
    // check at 1.4 comes only .7 after it and finds nothing saved, the one at 1.9 comes 1.2 after
    // it and finds the record. The voice volume is set after both requests and is saved all the
    // same, so the values are taken when the pause ends.
    player->ResetPasswordForDeviceChanges();
    PlayerDataManager::SetVoiceVol(0);
    Step(.7);
    EXPECT_EQ(Saved()->bgmVol, 100); // the pause begins anew
    Step(.5);
    EXPECT_EQ(Saved()->bgmVol, 30);
    EXPECT_EQ(Saved()->voiceVol, 0);
    EXPECT_EQ(Saved()->seVol, 100);
    EXPECT_EQ(Saved()->msgSpeed, 4);

    PlayerDataManager::SetMsgSpeed(0);
    player->ResetPasswordForDeviceChanges();
    player->Flush(); // the app is paused or ends
    EXPECT_EQ(Saved()->msgSpeed, 0);
}

TEST_F(PlayerTest, UploadsSettingsWhenTheyChanged)
{
    ASSERT_TRUE(Play());
    QList<bool> answers;
    // Sends once and waits until the number of answers since the start of the test reaches
    // expected. The count is never set back, so the calls pass 1, 3 and 4. A wait that runs out is
    // not reported here but shows in the comparison of answers at the end.
    const auto send = [&](int expected) {
        player->SendSettingToServer([&](bool ok) { answers << ok; });
        StepUntil([&] { return answers.size() == expected; }, 5);
    };
    // Nothing differs from what the server has, so the callback gets false at once and no request
    // goes out.
    send(1);
    EXPECT_EQ(Asked("/settings/update"), 0);
    PlayerDataManager::SetBgmVol(40);
    Fault(u"/settings/update code=30001 once"_s);
    player->SendSettingToServer([&](bool ok) { answers << ok; });
    ASSERT_TRUE(StepUntil([&] { return !popups.Log.isEmpty(); }));
    Step(.3);
    EXPECT_EQ(answers.size(), 1); // a failed one calls nothing back and stays to be sent
    // Something changes while an upload is on its way: that still has to follow.
    Fault(u"/settings/update delay=0.1 once"_s);
    player->SendSettingToServer([&](bool ok) { answers << ok; });
    // One frame lets the upload with 40 set off, so that the change to 50 falls between request
    // and answer. The success of the first upload must not mark the newer value as sent.
    Frame();
    PlayerDataManager::SetBgmVol(50);
    ASSERT_TRUE(StepUntil([&] { return answers.size() == 2; }));
    send(3);
    send(4);
    EXPECT_EQ(answers, (QList<bool>{false, true, true, false}));
    // These are the failed upload, the delayed one and the one that carries the 50. The two calls
    // that were answered with false asked for nothing.
    EXPECT_EQ(Asked("/settings/update"), 3);
    PlayerDataManager::SetBgmVol(1);
    ASSERT_TRUE(Play()); // what has not reached the server yet goes there, and the server's copy does not undo it
    EXPECT_EQ(PlayerDataManager::BgmVol(), 1);
    EXPECT_TRUE(StepUntil([&] { return Asked("/settings/update") == 4; }));
}

// She tells him a name and at once another one, exchanges love for rings, and is elsewhere before the answers come. What was asked
// for first comes last.
TEST_F(PlayerTest, AnAnswerIsHersWhoeverHasAskedAndAnOlderOneGivesWay)
{
    ASSERT_TRUE(Play());
    Api::Endpoint<Api::UserSetupRequest> meet;
    meet.Request = {{}, u"花"_s, u"山田"_s, u"03-07"_s, u"oru"_s};
    player->Start([&] { return meet.Connect(); });
    ASSERT_TRUE(StepUntil([&] { return meet.Ok(); }) && server.Command(u"did vuro 1"_s));
    const int ring = PlayerDataManager::CurrentInGameMoney.Ring;
    const int question = MasterDataDeserializer::Instance().mst_ums.First(&Mst_ums::question, u"nickName"_s)->id;

    auto *screen = new Manager;
    // Sends one call from a task of the screen and returns once the server has seen it. So the
    // requests arrive in the order written here, while the delays turn the order of the answers
    // round. The call is taken by value, because tell gets another answer text for its second use.
    const auto ask = [&](auto call, const QString &after) {
        const int before = Asked(call.Request.Path);
        Fault(QLatin1StringView(call.Request.Path) + u" delay="_s + after + u" once"_s);
        screen->Start([=]() mutable -> Task {
            co_await call.Connect();
            ADD_FAILURE() << "nobody is left to hear it";
        });
        ASSERT_TRUE(StepUntil([&] { return Asked(call.Request.Path) > before; }));
    };
    Api::Endpoint<Api::UserUmUpdateRequest> tell;
    Api::Endpoint<Api::ExchangeRingRequest> exchange;
    tell.Request.mst_um_id = question;
    exchange.Request.exchange_number = 2;
    ask(Api::Endpoint<Api::UserInfoRequest>(), u"1.5"_s);
    tell.Request.answer = u"ひよこ"_s;
    ask(tell, u"1.5"_s);
    tell.Request.answer = u"ひよちゃん"_s;
    ask(tell, u".5"_s);
    ask(exchange, u".5"_s);
    // Ends the tasks that are waiting. The answers still have to reach the player's data, though
    // none of the lines after co_await may run any more.
    delete screen;
    // After .8 seconds the two quick answers are in, the second name and the exchange. After 2.3
    // seconds the two slow ones have come as well, the user info and the first name. They were
    // asked for earlier, so they must undo neither the rings nor the name.
    for (const double wait : {.8, 1.5}) {
        Step(wait);
        EXPECT_EQ(PlayerDataManager::CurrentInGameMoney.Ring, ring + 2) << wait;
        EXPECT_EQ(player->UMAnswer(question), u"ひよちゃん"_s) << wait;
    }
}

TEST_F(PlayerTest, SortsBoyfriendsAndFollowsTheSelectedOne)
{
    const auto boyfriend = [](int id) {
        Api::DefinitionBoyfriend b;
        b.mst_boyfriend_id = id;
        return b;
    };
    const auto entry = [](int id, int no) {
        Api::DefinitionBoyfriendList e;
        e.mst_boyfriend_id = id;
        e.no = no;
        return e;
    };
    // The main boyfriend and the others become one list, sorted by the no of their entries: 2 has
    // no 1, 1 has no 2, and 3 has no entry at all.
    player->SetBoyfriends(boyfriend(1), {boyfriend(3), boyfriend(2)}, {entry(1, 2), entry(2, 1)});
    std::vector<int> ids;
    for (const auto &b : player->Boyfriends) ids.push_back(b.mst_boyfriend_id);
    EXPECT_EQ(ids, (std::vector{2, 1, 3})); // one that the list does not know comes last

    EXPECT_FALSE(player->MainIllBoyModel().IsExpired());
    TimeManager::ApplyServerTime(1000);
    player->SessionSetBoyFriendIdAndSave(2);
    std::vector<bool> seen;
    player->IsOnIllBoy.Subscribe(player, [&](bool on) { seen.push_back(on); });
    // The end is given as 1001 in server time. At 1000 it is not reached, at 1002 it has passed,
    // and no further call on the player is needed for IsExpired() to notice.
    player->SetIllBoyData(2, 5, 1001, true);
    EXPECT_FALSE(player->MainIllBoyModel().IsExpired());
    TimeManager::ApplyServerTime(1002);
    EXPECT_TRUE(player->MainIllBoyModel().IsExpired());
    player->SessionSetBoyFriendIdAndSave(1);
    player->UpdateMainIllBoyProperty();
    // Subscribing gives the present value at once, which is the first false. The true belongs to
    // boyfriend 2, the last false to boyfriend 1, who has no such data.
    EXPECT_EQ(seen, (std::vector<bool>{false, true, false}));
}

// Both boyfriends ask under the same keys; the server knows the rows apart.
TEST_F(PlayerTest, AnswersForTheSelectedBoyfriend)
{
    ASSERT_TRUE(Play());
    const auto &rows = MasterDataDeserializer::Instance().mst_ums;
    const Mst_ums *second = nullptr, *first = nullptr;
    // Looks for a question that two boyfriends share. First() returns the earliest row with that
    // key, so a later row with another id and another boyfriend is one that a lookup by the key
    // alone would miss.
    for (const Mst_ums &row : rows) {
        first = rows.First(&Mst_ums::question, row.question);
        if (first->id == row.id || first->mst_boyfriend_id == row.mst_boyfriend_id) continue;
        second = &row;
        break;
    }
    ASSERT_TRUE(second);
    const QString key = second->question;
    player->SessionSetBoyFriendIdAndSave(second->mst_boyfriend_id);
    // The answer for the other boyfriend is stored last. A lookup that ignored the selection and
    // took the newest or the first row for the key would return his id.
    for (const int id : {second->id, first->id}) {
        Api::DefinitionInformation answer;
        answer.mst_um_id = id;
        answer.answer = QString::number(id);
        player->UMUpdateInfo(answer);
    }
    EXPECT_EQ(player->UMGetDataForQuestion(key), QString::number(second->id));
    // She has not met him yet, so it is refused: it still has to be about his question, and to leave the answer alone.
    player->UMUpdateData(key, u"new"_s, [] { FAIL(); });
    ASSERT_TRUE(StepUntil([&] { return !popups.Log.isEmpty(); }));
    EXPECT_TRUE(server.Requests(u"/user/um/update"_s).last().request.contains(u"mst_um_id => %1"_s.arg(second->id)));
    EXPECT_EQ(player->UMGetDataForQuestion(key), QString::number(second->id));
}

TEST_F(PlayerTest, KeepsTheTutorialInBothPlaces)
{
    ASSERT_TRUE(Play());
    QStringList told;
    player->OnTutorialStepReported.Add(player, [&](const QString &name, Enums::TutorialStep) { told << name; });
    using enum Enums::TutorialStep;
    player->SetCompletedTutorials({ApiLink, Step1});
    for (const auto step : {Step3, PetCamera, Step3}) {
        bool done = false;
        player->Start([&]() -> Task {
            co_await player->UpdateTutorialStepCoroutine(step);
            done = true;
        });
        ASSERT_TRUE(StepUntil([&] { return done; }));
    }
    // Step3 is reported both times, also when it is already completed, and PetCamera adds no
    // report. The saved list still holds each step once: two set at the start and two new ones
    // make four.
    EXPECT_EQ(told, (QStringList{u"af_tutorial_completion_2"_s, u"af_tutorial_completion_2"_s}));
    EXPECT_EQ(Hers::Load<std::vector<int>>(u"CompletedTutorialSteps"_s), (std::vector{1, 3, 4, 5}));
    EXPECT_FALSE(player->IsCompletedMandatoryTutorial(0));
    // Step2 was the gap among the completed steps. With it the answer for 0 turns to true, while 1
    // still lacks something.
    player->SetCompletedTutorial(Step2);
    EXPECT_TRUE(player->IsCompletedMandatoryTutorial(0));
    EXPECT_FALSE(player->IsCompletedMandatoryTutorial(1));
}

TEST_F(PlayerTest, BringsOldSavesToTheirNewPlaces)
{
    auto &store = SaveStore::Get();
    const QString images = GlobalVariables::savedImagesPath(), own = GlobalVariables::GetSavedImagesEachBoyfriendPath(2);
    // The folder has to be made first, since QFile creates a missing file but no missing
    // directory.
    const auto write = [](const QString &path) {
        QDir().mkpath(QFileInfo(path).path());
        QFile file(path);
        ASSERT_TRUE(file.open(QIODevice::WriteOnly));
        file.write("picture");
    };
    player->SessionSetBoyFriendIdAndSave(2);
    write(images + u"a.png"_s);
    write(images + u"thumb/a.png"_s);
    write(images + u"../Temp/stranded.png"_s); // an earlier move was interrupted
    store.Save(u"UpdateVersion"_s, -1);
    store.Save(u"MainScreenImageName"_s, u"beach"_s);
    Hers::Save(u"PetCameraTimer"_s, QByteArray("timer"));
    store.Save(u"testDB01"_s, QByteArray("chat"), u"msgSavings/testDB01.varn"_s);
    store.Save(u"ChatLastMessageTime"_s, qint64(5));
    store.Save(u"LastTutorialStep"_s, 12);
    for (int run = 0; run < 2; ++run) { // the second finds nothing to do, also if the first was not recorded
        // Set back to -1 so that the move runs again over places that are already filled. The
        // second pass must not replace the moved data with what is no longer at the old places.
        store.Save(u"UpdateVersion"_s, -1);
        versions->CallUpdateVersionInitialize();
        for (const char *file : {"a.png", "thumb/a.png", "stranded.png"})
            EXPECT_TRUE(QFile::exists(own + QString::fromLatin1(file))) << file;
        EXPECT_FALSE(QFile::exists(own + u"BoyfriendId2"_s) || QFile::exists(images + u"a.png"_s));
        EXPECT_EQ(store.Load<QString>(u"HomeImageNameBoyID2"_s), u"beach"_s);
        EXPECT_EQ(Hers::Load<QByteArray>(u"PetCameraTimer2"_s), "timer");
        EXPECT_EQ(Hers::Load<QByteArray>(u"BoyfriendId2"_s), "chat");
        EXPECT_EQ(Hers::Load<qint64>(u"LastMessageTime2"_s), 5);
        // The old save knew only the last step, so the list is worked out from it: 12 becomes 1 to
        // 11, the steps before it.
        EXPECT_EQ(Hers::Load<std::vector<int>>(u"CompletedTutorialSteps"_s), (std::vector{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11}));
        EXPECT_TRUE(store.Load(u"GenerateDefaultAlbumImage"_s, false));
        EXPECT_FALSE(Hers::Has(u"PetCameraTimer"_s) || store.Has(u"LastTutorialStep"_s) || store.HasFile(u"msgSavings/testDB01.varn"_s));
        EXPECT_EQ(store.Load(u"UpdateVersion"_s, 0), 1);
    }
    // Without a boyfriend the countdown has no other place to go.
    player->SessionSetBoyFriendIdAndSave(-1);
    store.Save(u"UpdateVersion"_s, -1);
    Hers::Save(u"PetCameraTimer"_s, QByteArray("kept"));
    versions->CallUpdateVersionInitialize();
    EXPECT_EQ(Hers::Load<QByteArray>(u"PetCameraTimer"_s), "kept");
}

TEST_F(PlayerTest, ReadsVersionsAndAsksForAnUpdate)
{
    EXPECT_EQ(VersionManager::CurrentVersions.appVersion, ApiCommon::osCode == 2 ? u"1.2.3"_s : u"1.2.0"_s);
    EXPECT_EQ(VersionManager::CurrentVersions.branch, u"Sandbox"_s);
    // Neither line has a colon between platform and version, so even the one that begins with iOS
    // gives nothing. The update still counts as finished.
    std::optional<QByteArray> file = QByteArray("iOS 5\nnothing here");
    versions->LoadResourceVersionFile = [&](auto loaded) { loaded(file); };
    int finished = 0;
    VersionManager::OnResourceVersionUpdateFinished.Add(player, [&] { ++finished; });
    versions->UpdateVersionFromAssetBundle(); // no line for this platform: the version stays
    EXPECT_EQ(VersionManager::CurrentVersions.resourceVersion, u"-0.0.0"_s);
    // Neither the blank after the colon nor the carriage return may get into the version; 9.1 is
    // expected bare.
    file = "Android: 9.1\r\niOS: 9.1\r\n";
    versions->UpdateVersionFromAssetBundle();
    EXPECT_EQ(ApiCommon::Default.resource_version, u"9.1"_s);
    EXPECT_EQ(finished, 2);
    // An empty optional means that the file could not be loaded, unlike a file without a fitting
    // line. Then finished stays at 2 and the player is led to the title.
    file.reset();
    versions->UpdateVersionFromAssetBundle();
    Step(.2);
    EXPECT_EQ(finished, 2);
    EXPECT_EQ(popups.Titles(), 1);

    popups.Log.clear();
    ASSERT_TRUE(server.Command(u"update on"_s));
    EXPECT_FALSE(Play());
    EXPECT_EQ(popups.Log, (QStringList{u"update"_s, u"title"_s}));
    EXPECT_TRUE(steps.isEmpty());
}

TEST_F(PlayerTest, GameDayTurnsAtSixInJapan)
{
    TimeManager::ApplyServerTime(1000);
    Step(.5);
    // The clock moves in whole seconds, also where it is read in milliseconds: after half a second
    // it still says 1'000'000 and not 1'000'500. The second half makes it 1001.
    EXPECT_EQ(TimeManager::UnixTimeMilliSeconds(), 1'000'000);
    Step(.5);
    EXPECT_EQ(TimeManager::Unixtime(), 1001);
    // The turn is the next 06:00 in Japan strictly after the given moment, so 06:00:00 itself
    // leads to the following day. That moment is 21:00 UTC of the day before, or 16:00 at -05:00,
    // and the result has to keep the offset of the input.
    const struct {
        const char *at, *turn;
    } cases[] = {
        {"2026-12-24T05:59:59+09:00", "2026-12-24T06:00:00+09:00"}, {"2026-12-24T06:00:00+09:00", "2026-12-25T06:00:00+09:00"},
        {"2026-12-24T23:00:00+09:00", "2026-12-25T06:00:00+09:00"}, {"2026-12-24T20:00:00Z", "2026-12-24T21:00:00Z"},
        {"2026-12-24T22:00:00Z", "2026-12-25T21:00:00Z"},           {"2026-12-24T16:00:00-05:00", "2026-12-25T16:00:00-05:00"},
    };
    for (const auto &[at, turn] : cases) {
        const auto found = TimeManager::GetNearestDayCrossing(QDateTime::fromString(QString::fromLatin1(at), Qt::ISODate));
        EXPECT_EQ(found.toString(Qt::ISODate), QString::fromLatin1(turn)) << at;
    }
}
