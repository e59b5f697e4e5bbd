/*
 * Drives the shared frame loop by hand and checks how tasks, events, updates and posted work
 * behave from tick to tick. Tasks are coroutines owned by a host: they run at once up to their
 * first wait, and later ticks resume them. A probe held in their frames or captures tells whether
 * these are released exactly once. The last test lets a child process exit, as it is about the end
 * of the program.
 */
#include "engine/core/AppEvents.h"
#include "engine/core/Event.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/Objects.h"

#include <gtest/gtest.h>

namespace {
FrameLoop &Loop = FrameLoop::Get();

// Counts its live copies, so that a leaked or twice freed coroutine frame shows.
struct Probe {
    static inline int live = 0;
    std::string text{"a text that is too long for the small buffer"};
    Probe() { ++live; }
    // A declared copy constructor leaves the type without an implicit move, so moves come here too
    // and are counted.
    Probe(const Probe &o) : text(o.text) { ++live; }
    ~Probe() { --live; }
};

class Host : public Manager {
public:
    int n = 0;
    int updates = 0;
    void OnUpdate() override { ++updates; }
};

// The probe is taken by value and therefore lives in the coroutine frame across the wait, until
// that frame is destroyed.
Task Child(Host *host, Probe probe)
{
    ++host->n;
    co_await NextFrame();
    host->n += int(!probe.text.empty());
}
} // namespace

TEST(Tasks, RunAtOnceToTheirFirstWaitAndNest)
{
    Host host;
    auto task = host.Start([&]() -> Task {
        co_await Child(&host, Probe{});
        host.n = 10;
        co_await Seconds(0.1);
        host.n = 20;
    });
    EXPECT_EQ(host.n, 1);
    Loop.Tick(.016);
    EXPECT_EQ(host.n, 10);
    // Six ticks make 0.096 seconds, just short of 0.1; the seventh makes 0.112 and ends the wait.
    for (int i = 0; i < 6; ++i) Loop.Tick(.016);
    EXPECT_EQ(host.n, 10);
    EXPECT_TRUE(task.Running());
    Loop.Tick(.016);
    EXPECT_EQ(host.n, 20);
    EXPECT_FALSE(task.Running());
    EXPECT_EQ(Probe::live, 0);
}

TEST(Tasks, EndWithTheirHostEvenFromInside)
{
    auto *host = new Host;
    static int after;
    after = 0;
    // The captured probe belongs to the lambda and not to the coroutine frame, so the lambda must
    // stay alive until the task has stopped, even once its host is destroyed.
    host->Start([host, probe = Probe{}]() -> Task {
        co_await NextFrame();
        host->Destroy();
        after = int(probe.text.size());
        co_await NextFrame();
        after = -1;
    });
    const Ref<Host> ref(host);
    Loop.Tick(.016);
    EXPECT_FALSE(ref);
    EXPECT_GT(after, 0);
    // A task that outlived its host would resume in this tick and set after to -1.
    Loop.Tick(.016);
    EXPECT_GT(after, 0);
    EXPECT_EQ(Probe::live, 0);
}

TEST(Tasks, WaitForOthersAndForTheEndOfTheFrame)
{
    Host host;
    std::vector<int> order;
    auto first = host.Start([&]() -> Task {
        co_await EndOfFrame();
        order.push_back(2);
    });
    host.Start([&]() -> Task {
        co_await Ended(first);
        order.push_back(3);
    });
    // Registered after the first task began to wait, yet expected to run before it.
    Loop.AtEndOfFrame([&] { order.push_back(1); });
    Loop.Tick(.016);
    Loop.Tick(.016);
    EXPECT_EQ(order, (std::vector{1, 2, 3}));
}

TEST(Events, KeepOrderAndForgetRemovedAndDeadHandlers)
{
    Event<int> event;
    std::vector<int> got;
    Host a, b;
    event.Add(&a, [&](int v) { got.push_back(v); });
    event.Add(&b, [&](int v) {
        got.push_back(v * 10);
        event.Remove(&a);
    });
    event.Add(&a, [&](int v) { got.push_back(v * 100); }); // replaces the first and moves to the end
    // The order is now b, then a. As b removes a during the call, a must be skipped in the same
    // round and 100 never appears.
    event(1);
    EXPECT_EQ(got, (std::vector{10}));
    {
        Host c;
        event.Add(&c, [&](int v) { got.push_back(v + 1); });
    }
    event(2);
    EXPECT_EQ(got, (std::vector{10, 20}));
}

TEST(Objects, AreUpdatedOnlyWhileTheyAsk)
{
    Host host;
    host.SetUpdating(true);
    Loop.Tick(.016);
    Loop.Tick(.016);
    host.SetUpdating(false);
    Loop.Tick(.016);
    EXPECT_EQ(host.updates, 2);
}

TEST(Loop, RunsPostedWorkInOrder)
{
    std::vector<int> order;
    for (int i = 0; i < 3; ++i) Loop.Post([&, i] { order.push_back(i); });
    EXPECT_TRUE(order.empty());
    Loop.Tick(.016);
    EXPECT_EQ(order, (std::vector{0, 1, 2}));
}

TEST(AppEvents, ALostScreenEndsTheGameAfterItHasSaved)
{
    const auto lose = [] {
        // Exit runs its handlers in reverse order, so this destructor comes after whatever
        // FollowSystem registers. The process has to end with a failure code before that, leaving
        // "saved" as the last output.
        static const struct Used {
            ~Used() { std::fputs(", then torn down", stderr); }
        } byOthers;
        AppEvents::Get().Quitting.Add(nullptr, [] { std::fputs("saved", stderr); });
        AppEvents::Get().FollowSystem();
        std::exit(EXIT_SUCCESS); // as Qt does
    };
    EXPECT_EXIT(lose(), testing::ExitedWithCode(EXIT_FAILURE), "saved$");
}
