/*
 * Two aids for looking at the chat by hand, skipped in a normal run because of their DISABLED_
 * names. One brings the chat and the list of rooms into a lifelike state and saves pictures of the
 * window, steered by environment variables; the other prints where the rows lie, frame by frame,
 * while messages arrive and pages load. Their assertions check only that the setup succeeded;
 * judging pictures and numbers is left to whoever runs them.
 */
#include "chat/ChatTest.h"
#include "shell/style/Look.h"
#include <QThread>
#include <QFile>
#include "common/Localization.h"
#include "records/endpoints/All.h"

TEST_F(ChatTest, DISABLED_Pictures)
{
    Look::LoadFonts();
    // The real texts are read from this fixed place; without the file the test stops at the next
    // line.
    QFile texts(u"/work/main/content/texts/localized.json"_s);
    ASSERT_TRUE(texts.open(QFile::ReadOnly));
    Localization::LocalizationManager::AssignFullAsset({texts.readAll()});
    Do(u"set love=9999"_s);
    // The second one is unlocked and the user info fetched again before anything selects him or
    // lets him write.
    Api::Endpoint<Api::UserUnlockBoyfriendRequest> unlock;
    unlock.Request.cap_name = u"ibe"_s;
    Call(unlock);
    Api::Endpoint<Api::UserInfoRequest> info; Call(info);
    Do(u"say \"きみが好きそうな本を見つけたんだ。今度いっしょに読もう。\" boyfriend=2"_s);
    // SIZE has the form 750x1624, width and height in pixels; both numbers have to be there, as
    // both parts are read.
    const QStringList size = qEnvironmentVariable("SIZE", "750x1624").split(u'x');
    window.resize(size[0].toInt(), size[1].toInt());
    const bool ibe = qEnvironmentVariable("WHO") == u"ibe"_s;
    Do(u"clock 2026-12-24T07:38+09:00"_s);
    // The zone is fixed as well, so the times in the picture match the clock set above on a
    // machine in any zone.
    FrameLoop::Get().Clock.zone = [] { return QTimeZone("Asia/Tokyo"); };
    player->Start([&]() -> Task { co_await player->ChangeActiveBoyfriend(ibe ? 2 : 1); });
    // The condition is never met on purpose: this simply runs the game for 2 seconds while the
    // change of boyfriend completes. The assertion after it shows whether that was enough.
    StepUntil([&] { return false; }, 2);
    ASSERT_EQ(PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId, ibe ? 2 : 1);
    // Appended to each message below, so that they come from the one whose room is opened.
    const QString b = ibe ? u" boyfriend=2"_s : QString();
    Do(u"say \"おはよ〜！ 起きてる？\""_s + b);
    Do(u"say \"見て見て、うちの子がまた変なところで寝てる笑\""_s + b);
    Do((ibe ? u"say stamp_02_05_04 type=stamp"_s : u"say stamp_01_01_01 type=stamp"_s) + b);
    auto *screen = Open();
    ASSERT_TRUE(screen);
    // Being set is enough, even with an empty value.
    if (qEnvironmentVariableIsSet("YAMI")) { player->IsInEffectIllBoy.Set(true); player->IsOnIllBoy.Set(true); }
    ASSERT_TRUE(StepUntil([&] { return IsConnected(); }));
    screen->TapSend(u"おはよう！ 起きたよ〜"_s);
    Step(.1);
    screen->TapSend(u"帰りに会えるかな？☀️😊"_s);
    // 120 frames of 1/60 second are 2 seconds of game time; the 20 ms sleeps add about 2.4 seconds
    // of real time.
    for (int i = 0; i < 120; ++i) { Frame(1/60.); QThread::msleep(20); }
    Do(u"say v1 type=voice"_s + b);
    for (int i = 0; i < 30; ++i) { Frame(1/60.); QThread::msleep(10); }
    // Only one second passes before the picture is taken, far less than the delay of 9, so it
    // shows him typing.
    Do(u"say \"うん\" delay=9"_s + b);
    for (int i = 0; i < 60; ++i) { Frame(1/60.); QThread::msleep(10); }
    window.grabWindow().save(qEnvironmentVariable("OUT", "/tmp/chat.png"));
    Type(u"きょうの帰り、駅前のパン屋さんに寄ってみようかな？ なにか食べたいものある？"_s);
    // Ten seconds of game time without sleeps: the delay of 9 runs out, and the second picture has
    // his answer as well as the long text in the field.
    for (int i = 0; i < 600; ++i) { Frame(1/60.); }
    // The suffix is added to the whole name, so the default becomes /tmp/chat.png.typed.png.
    window.grabWindow().save(qEnvironmentVariable("OUT", "/tmp/chat.png") + u".typed.png"_s);
    screen->Destroy();
    manager.DestroyAllScreenAndFooterObjectsFromParents();
    Step(.2);
    ScreenBase *rooms = nullptr;
    manager.ShowScreen(ScreenAddress::ChatSelectBoyScreenAddress, NewOption<ChatSelectBoyDisplayOption>(), [&](ScreenBase *s) { rooms = s; });
    StepUntil([&] { return rooms; }, 30);
    for (int i = 0; i < 30; ++i) { Frame(1/60.); QThread::msleep(10); }
    window.grabWindow().save(qEnvironmentVariable("OUT", "/tmp/chat.png") + u".rooms.png"_s);
}

TEST_F(ChatTest, DISABLED_Motion)
{
    // The texts have between 0 and 36 letters, so the rows differ in height. A ListView estimates
    // its content height from the rows it has built, which is what makes positions shift.
    for (int i = 0; i < 720; ++i) Do(u"say \"%1 %2\""_s.arg(i).arg(QString(i % 37, u'あ')));
    auto *screen = Open();
    ASSERT_TRUE(screen);
    ASSERT_TRUE(StepUntil([&] { return IsConnected(); }));
    Step(.5);
    auto *list = Find(u"chatMessageList"_s);
    // -9999 marks a row that has no item at the moment, to tell it from one just outside the view.
    const auto where = [&](const QString &text) { auto *i = FindText(text); return i ? i->mapToScene({0, 0}).y() : -9999; };
    const auto log = [&](const char *what, const QString &text) {
        qWarning("%s y %.1f contentY %.1f origin %.1f height %.1f rows %d", what, where(text), list->property("contentY").toDouble(), list->property("originY").toDouble(), list->property("contentHeight").toDouble(), screen->Messages()->rowCount());
    };
    log("start", u"719 "_s);
    Do(u"say \"new one\""_s);
    const int rows = screen->Messages()->rowCount();
    StepUntil([&] { return screen->Messages()->rowCount() > rows; });
    for (int i = 0; i < 22; ++i) { log("arrives", u"719 "_s); Frame(1/60.); }
    Do(u"say \"typed one\" delay=1"_s);
    StepUntil([&] { return screen->Messages()->rowCount() > rows + 1; });
    // 40 frames of 1/30 second are about 1.3 seconds, so the delay of 1 runs out within them and
    // the log shows the change from dots to text.
    for (int i = 0; i < 40; ++i) { if (i % 4 == 0) log("typing", u"new one"_s); Frame(1/30.); }
    // to the top, then pull
    QMetaObject::invokeMethod(list, "positionViewAtEnd");
    Step(.3);
    // Of 720 messages the newest 500 are loaded first, which makes 220 the oldest row; the space
    // keeps the number from running into the letters.
    const QString top = u"220 "_s;
    log("top", top);
    // Emits the signal directly instead of dragging, so no movement of a finger mixes with the
    // shift caused by loading.
    emit screen->Messages()->wantToSeeOldMsg();
    for (int i = 0; i < 60; ++i) { if (i % 6 == 0) log("older", top); Frame(1/60.); QThread::msleep(2); }
    // Loading older rows can cut off the newer end, so this is printed after each direction.
    qWarning("complete %d", ChatMessageDataSourceMgr::Get()->ReachesNewest());
    emit screen->Messages()->wantToSeeNewMsg();
    for (int i = 0; i < 60; ++i) { if (i % 6 == 0) log("newer", top); Frame(1/60.); QThread::msleep(2); }
    qWarning("complete %d", ChatMessageDataSourceMgr::Get()->ReachesNewest());
}
