#include "records/endpoints/Account.h"
#include "shell/GameTest.h"

void GameTest::Meet(const QString &who)
{
    ASSERT_TRUE(Play());
    Api::Endpoint<Api::UserSetupRequest> setup;
    setup.Request.first_name = u"山田"_s;
    setup.Request.last_name = u"花"_s;
    setup.Request.birthday = u"03-07"_s;
    setup.Request.cap_name = who;
    ASSERT_TRUE(Call(setup));
    ASSERT_TRUE(setup.Ok());
    std::optional<bool> known;
    player->Start([&]() -> Task { known = co_await player->UMLoadAndCacheCoroutine(); });
    ASSERT_TRUE(StepUntil([&] { return known.has_value(); }, 60));
    ASSERT_TRUE(*known);
}
