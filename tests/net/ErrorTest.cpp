/*
 * Makes the local server fail in chosen ways and checks what the player is shown, what the caller
 * gets back and how often the server was asked. SetUp plays through the title and then empties the
 * popup log, so each test sees only its own messages. A test arms a fault for one path, makes the
 * call, and compares the log, the response status and the request count. Popups close by
 * themselves in the next frame unless a test turns that off to look at the time in between.
 */
#include "Game.h"
#include "support/PhoneLine.h"

class ErrorTest : public Game {
public:
    void SetUp() override
    {
        Game::SetUp();
        ASSERT_TRUE(Play());
        popups.Log.clear();
    }
};

// What goes wrong with a call of a screen, what the player sees in this order, and where she ends up.
TEST_F(ErrorTest, ShowsExactlyItsMessage)
{
    using Text = ErrorManager::TextHolder;
    const auto message = [](const QString &text) { return u"message: "_s + text; };
    const QString dropped = message(Text::ConnectionTimedOutText), title = u"title"_s;
    // The fault is given as the server's command takes it, shown lists the popups in order, and
    // status tells where the call broke down. A code from the server counts as HttpError, while a
    // 204 or an empty answer is an AbnormalResponseCode.
    const struct {
        const char *fault;
        QStringList shown;
        Api::ApiManager::Status status;
    } cases[] = {
        {"code=10200", {u"update"_s, title}, Api::ApiManager::HttpError},
        {"code=10201", {message(Text::ResourceUpdateRequiredText), title}, Api::ApiManager::HttpError},
        {"code=10202", {message(Text::ResourceUpdateRequiredText), title}, Api::ApiManager::HttpError},
        {"code=10001", {message(Text::ScheduleUpdatedText), title}, Api::ApiManager::HttpError},
        {"code=10012", {message(Text::TokenTimeOutText), title}, Api::ApiManager::HttpError},
        {"code=10100 message=休み", {message(u"休み"_s), title}, Api::ApiManager::HttpError},
        {"code=10010", {message(Text::AuthenticationFailedText), title}, Api::ApiManager::HttpError},
        // Left to others, or silent: she stays where she is.
        {"code=10000", {}, Api::ApiManager::HttpError},
        {"code=20030", {}, Api::ApiManager::HttpError},
        {"code=20230", {}, Api::ApiManager::HttpError},
        {"code=20440", {}, Api::ApiManager::HttpError},
        {"code=20500", {}, Api::ApiManager::HttpError},
        {"code=30001 message=だめ", {message(u"だめ"_s)}, Api::ApiManager::HttpError},
        {"code=30001,30002 message=だめ", {message(u"だめ"_s), message(u"だめ"_s)}, Api::ApiManager::HttpError},
        // Two at once: the more important one.
        {"code=10100,10200", {u"update"_s, title}, Api::ApiManager::HttpError},
        {"code=10012,10001", {message(Text::ScheduleUpdatedText), title}, Api::ApiManager::HttpError},
        {"code=10010,10201", {message(Text::ResourceUpdateRequiredText), title}, Api::ApiManager::HttpError},
        {"code=30001,10012 message=だめ", {message(u"だめ"_s), message(Text::TokenTimeOutText), title}, Api::ApiManager::HttpError},
        // Nothing that makes sense.
        {"status=204", {dropped, title}, Api::ApiManager::AbnormalResponseCode},
        {"status=403", {dropped, title}, Api::ApiManager::HttpError},
        {"status=502 html", {dropped, title}, Api::ApiManager::HttpError},
        {"empty", {dropped, title}, Api::ApiManager::AbnormalResponseCode},
        {"drop", {dropped, title}, Api::ApiManager::NetworkError},
        {"lose", {dropped, title}, Api::ApiManager::NetworkError},
        {"stall", {dropped, title}, Api::ApiManager::TimedOut},
    };
    for (const auto &c : cases) {
        popups.Log.clear();
        // The fault holds for one request, so a silent second try would succeed. The drop, lose
        // and stall cases therefore also show that this call is not repeated by itself.
        Fault(u"/mission/progressVuro "_s + QString::fromUtf8(c.fault) + u" once"_s);
        const auto call = Called<Api::MissionProgressVuroRequest>();
        Step(.2);
        EXPECT_EQ(popups.Log, c.shown) << c.fault << ": " << popups.Log.join(u" | "_s).toStdString();
        EXPECT_EQ(call.ResponseStatus.Status, c.status) << c.fault;
        // Nothing may linger after a failure: no usable answer, no flag of an open popup and no
        // dialog, or the next case would start from a false state.
        EXPECT_FALSE(call.Ok() || call.Response.common || errors->SystemErrorPopupBeingShown || errors->IsShowingDialog()) << c.fault;
    }
    popups.Log.clear();
    Fault(u"/mission/progressVuro broken once"_s);
    EXPECT_FALSE(Called<Api::MissionProgressVuroRequest>().Ok());
    EXPECT_EQ(popups.Log.first(), dropped);
    // The call right after a broken answer works, so the failure does not stick.
    EXPECT_TRUE(Called<Api::MissionProgressVuroRequest>().Ok());
}

TEST_F(ErrorTest, HoldsTheCallUntilTheMessageIsClosed)
{
    popups.CloseAtOnce = false;
    QStringList order;
    // The hooks, the error event and the caller all write into one list, which makes their
    // relative order testable.
    api->CallBeforeConnect = [&] { order << u"icon"_s; };
    api->CallAfterConnect = [&] { order << u"no icon"_s; };
    errors->OnServerReturnsError.Add(player, [&](qint64 code, const ErrorFromServerClass &) { order << QString::number(code); }, 1);
    Fault(u"/mission/list code=10012 once"_s);
    Api::MissionList call;
    player->Start([&]() -> Task {
        co_await call.Connect();
        order << u"returned"_s;
    });
    ASSERT_TRUE(StepUntil([&] { return !popups.Open.empty(); }));
    Step(1);
    // The icon is gone before the error is told, and "returned" is still absent: the caller stays
    // suspended as long as the message is open.
    EXPECT_EQ(order, (QStringList{u"icon"_s, u"no icon"_s, QString::number(call.ResponseStatus.ResponseCode)}));
    EXPECT_EQ(call.ResponseStatus.Status, Api::ApiManager::HttpError); // known while the caller still waits
    EXPECT_TRUE(errors->SystemErrorPopupBeingShown);

    // Another one that fails meanwhile shows nothing new.
    Fault(u"/home lose times=2"_s);
    Api::Home other;
    player->Start([&]() -> Task { co_await other.Connect(); });
    // Waits for the status and not for the return, because the status is known while a failed call
    // may still be held.
    ASSERT_TRUE(StepUntil([&] { return other.ResponseStatus.Status != Api::ApiManager::None; }));
    EXPECT_EQ(popups.Open.size(), 1u);
    popups.Close();
    ASSERT_TRUE(StepUntil([&] { return order.endsWith(u"returned"_s); }));
    // Two calls failed, but closing the one message led to the title only once.
    EXPECT_EQ(popups.Titles(), 1);
}

TEST_F(ErrorTest, RemovesTheIconOfACallWhoseScreenIsGone)
{
    int icons = 0;
    api->CallBeforeConnect = [&] { ++icons; };
    api->CallAfterConnect = [&] { --icons; };
    // The long delay keeps the call waiting, so that stopping its task hits it in the middle. The
    // count must come back to 0 although the call never finished.
    Fault(u"/home delay=30 once"_s);
    Api::Home call;
    auto task = player->Start([&]() -> Task { co_await call.Connect(); });
    Frame();
    EXPECT_EQ(icons, 1);
    task.Stop();
    Frame();
    EXPECT_EQ(icons, 0);
}

// Her phone changes its network, and is not told that the connection it keeps is dead.
TEST_F(ErrorTest, AsksAgainWhatMayBeAskedTwice)
{
    PhoneLine line(quint16(QUrl(server.Url()).port()));
    api->BaseUrl = u"http://127.0.0.1:%1"_s.arg(line.serverPort());
    // This first call sets up the connection that then dies; without it the next call would simply
    // open a new one.
    ASSERT_TRUE(Called<Api::UserInfoRequest>().Ok());
    line.Die();
    EXPECT_TRUE(Called<Api::UserInfoRequest>().Ok());
    // Unlike the exchange below, this request is repeated after a dropped answer, so the caller
    // gets its result and no popup appears.
    Fault(u"/mission/toast drop once"_s);
    EXPECT_TRUE(Called<Api::MissionToastRequest>().Ok());
    EXPECT_TRUE(popups.Log.isEmpty()) << popups.Log.join(u' ').toStdString();
}

// Answers are lost on the way back: the server has done each of them, once.
TEST_F(ErrorTest, PaysOnceWhenTheAnswerIsLost)
{
    ASSERT_TRUE(server.Command(u"set love=1000"_s));
    Fault(u"/exchange/ring drop times=100"_s);
    for (int i = 0; i < 100; ++i) {
        Api::ExchangeRing call;
        call.Request.exchange_number = 1;
        ASSERT_TRUE(Call(call));
        EXPECT_FALSE(call.Ok());
    }
    // 100 calls have led to exactly 100 requests. A payment whose answer is lost must not be
    // repeated by itself, since the server may already have carried it out.
    EXPECT_EQ(Asked("/exchange/ring"), 100);
}

TEST_F(ErrorTest, SendsNothingToAnUnsafeAddress)
{
    Fault(u"off"_s);
    api->BaseUrl = u"http://example.com"_s;
    EXPECT_EQ(Called<Api::HomeRequest>().ResponseStatus.Status, Api::ApiManager::NetworkError);
}
