/*
 * Checks what ScreenBase does by default when it connects, and how ErrorPopups ends its messages.
 * For the first, Calls replaces the global ScreenCalls and logs each request with a frame's wait,
 * so the log shows both what was asked and in which order. For the second, callbacks are counted
 * while the popup is wiped, closed by key or button, or told to make way.
 */
#include "shell/errors/ErrorPopups.h"
#include "shell/screens/ScreenCalls.h"
#include "shell/screens/ShellTest.h"

using namespace Drov;
using namespace Qt::StringLiterals;

namespace {
struct Calls : ScreenCalls {
    // Static, because the object itself is handed to ScreenCalls and the test keeps no pointer to
    // it.
    static inline QStringList Log;
    static inline bool Expired = true, Agreed = true;
    Task ShowMissionToasts() override
    {
        Log << u"toasts"_s;
        co_await NextFrame();
    }
    bool IsIllBoyExpired() override { return Expired; }
    TaskOf<bool> SyncIllBoyExpiry() override
    {
        Log << u"sync"_s;
        co_await NextFrame();
        co_return Agreed;
    }
};

class Overlay : public ScreenBase {
public:
    using ScreenBase::ScreenBase;
    bool LiesOver() const override { return true; }
};
} // namespace

TEST_F(ShellTest, TheDefaultConnectStepAsksOnlyForWhatIsWanted)
{
    // The replacement is global. The former object is kept and put back at the end, or later tests
    // would talk to Calls.
    auto before = std::exchange(ScreenCalls::Use(), std::make_unique<Calls>());
    const auto connect = [&](auto &screen) {
        Calls::Log.clear();
        manager.Start([&]() -> Task { co_await screen.OnConnect({}); });
        Step(.4);
        return Calls::Log;
    };
    Overlay overlay;
    // Expired is true from the start, so the empty log is due to the kind of screen: neither an
    // overlay nor a local screen asks for anything.
    EXPECT_EQ(connect(overlay), QStringList());
    ScreenBase screen;
    screen.IsLocalScreen = true;
    EXPECT_EQ(connect(screen), QStringList());
    screen.IsLocalScreen = false;
    Calls::Expired = false;
    EXPECT_EQ(connect(screen), (QStringList{u"toasts"_s}));
    Calls::Expired = true;
    Calls::Agreed = false;
    // The expiry is synced only after the toasts, and only when the local check says it has
    // expired.
    EXPECT_EQ(connect(screen), (QStringList{u"toasts"_s, u"sync"_s}));
    EXPECT_FALSE(Find(u"dialogPanel"_s)) << "the server did not agree";
    Calls::Agreed = true;
    bool closed = false;
    // Must be set before connecting, since the dialog reports its closing here once the back key
    // has dismissed it.
    screen.onClosedTransitionDialog = [&] { closed = true; };
    connect(screen);
    EXPECT_TRUE(FindText(u"有効期間が終了しました"_s));
    Step(.5);
    Back();
    Step(.4);
    EXPECT_TRUE(closed);
    ScreenCalls::Use() = std::move(before);
}

TEST_F(ShellTest, AnErrorMessageEndsExactlyOnceHoweverItGoes)
{
    ErrorPopups popups;
    int closed = 0, network = 0;
    QList<bool> buttons;
    popups.ShowMessage(u"切断"_s, [&] { ++closed; });
    Step(.5);
    // Nobody pressed anything, yet the caller still has to hear of the end, or it would wait
    // forever.
    manager.CleanAllGlobalDialogs(); // wiped by a transition
    Frames(3);
    EXPECT_EQ(closed, 1);

    manager.AddLoadingIndicator(Enums::LoadingScreenType::FullScreen);
    popups.ShowMessage(u"切断"_s, [&] { ++closed; });
    Step(.6);
    Back(); // reaches it even under an indicator
    Step(.5);
    EXPECT_EQ(closed, 2);

    for (const bool byButton : {true, false}) {
        // The callback tells how the prompt ended: true for its button, false for the back key.
        popups.ShowUpdatePrompt(u"更新"_s, [&](bool button) { buttons << button; });
        Step(.6);
        byButton ? Click(u"leftButton"_s) : Back();
        Step(.6);
    }
    EXPECT_EQ(buttons, (QList<bool>{true, false}));

    popups.ShowNetworkMessage(u"切断"_s, [&] { ++network; });
    Step(.3);
    // Unlike the wipe above, making way removes the message without calling back, so network stays
    // 0.
    popups.MakeWay();
    Step(.3);
    EXPECT_EQ(network, 0);
    EXPECT_FALSE(Find(u"dialogPanel"_s));
}
