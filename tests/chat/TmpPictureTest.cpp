#include "chat/ChatTest.h"
#include "shell/style/Look.h"
#include <QThread>

TEST_F(ChatTest, DISABLED_Pictures)
{
    Look::LoadFonts();
    const QStringList size = qEnvironmentVariable("SIZE", "750x1624").split(u'x');
    window.resize(size[0].toInt(), size[1].toInt());
    const bool ibe = qEnvironmentVariable("WHO") == u"ibe"_s;
    Do(u"clock 2026-12-24T07:38+09:00"_s);
    FrameLoop::Get().Clock.zone = [] { return QTimeZone("Asia/Tokyo"); };
    if (ibe) { Do(u"set boyfriends.0.mst_boyfriend_id=2"_s); PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId = 2; }
    const QString b = ibe ? u" boyfriend=2"_s : QString();
    Do(u"say \"おはよ〜！ 起きてる？\""_s + b);
    Do(u"say \"見て見て、うちの子がまた変なところで寝てる笑\""_s + b);
    Do((ibe ? u"say stamp_02_05_04 type=stamp"_s : u"say stamp_01_01_01 type=stamp"_s) + b);
    auto *screen = Open();
    ASSERT_TRUE(screen);
    if (qEnvironmentVariableIsSet("YAMI")) { player->IsInEffectIllBoy.Set(true); player->IsOnIllBoy.Set(true); }
    ASSERT_TRUE(StepUntil([&] { return IsConnected(); }));
    screen->TapSend(u"おはよう！ 起きたよ〜"_s);
    Step(.1);
    screen->TapSend(u"帰りに会えるかな？👩‍👩‍👧"_s);
    for (int i = 0; i < 120; ++i) { Frame(1/60.); QThread::msleep(20); }
    Do(u"say v1 type=voice"_s + b);
    for (int i = 0; i < 30; ++i) { Frame(1/60.); QThread::msleep(10); }
    Do(u"say \"うん\" delay=9"_s + b);
    for (int i = 0; i < 60; ++i) { Frame(1/60.); QThread::msleep(10); }
    window.grabWindow().save(qEnvironmentVariable("OUT", "/tmp/chat.png"));
    screen->Destroy();
    manager.DestroyAllScreenAndFooterObjectsFromParents();
    Step(.2);
    ScreenBase *rooms = nullptr;
    manager.ShowScreen(ScreenAddress::ChatSelectBoyScreenAddress, NewOption<ChatSelectBoyDisplayOption>(), [&](ScreenBase *s) { rooms = s; });
    StepUntil([&] { return rooms; }, 30);
    for (int i = 0; i < 30; ++i) { Frame(1/60.); QThread::msleep(10); }
    window.grabWindow().save(qEnvironmentVariable("OUT", "/tmp/chat.png") + u".rooms.png"_s);
}
