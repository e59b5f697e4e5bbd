/*
 * Plays the browser's side of a sign-in. SignIn asks the system to open a page, and the test reads
 * that address from system.Opened instead of visiting it. It then connects to the local address
 * named in redirect_uri, first with a wrong state and then with the real one, and checks the page
 * it gets and the outcome told to the callback.
 */
#include "engine/services/StandIns.h"
#include "support/Harness.h"

#include <QTcpSocket>
#include <QUrlQuery>

using namespace Qt::StringLiterals;

// She answers in the browser, which comes back to the game with what it was given.
TEST_F(Harness, TheBrowserBringsBackHerAnswerToThisQuestionOnly)
{
    // The cast is not checked at run time, so the Device must hold a DesktopSystem here.
    auto &system = static_cast<DesktopSystem &>(*Device::Get().System);
    const bool launching = std::exchange(system.Launching, false);
    SignInStandIn signIn;
    signIn.Page = QUrl(u"http://127.0.0.1:9/signin"_s);
    const struct {
        const char *answer; // after the address that the page leads back to
        Outcome outcome;
        QString code;
    } cases[] = {
        {"?state=STATE&code=a%2Bb", Outcome::Done, u"a+b"_s},
        {"?state=STATE&error=access_denied", Outcome::Refused, {}},
        {"", Outcome::Cancelled, {}}, // she gives up in the game
    };
    for (const auto &c : cases) {
        SCOPED_TRACE(c.answer);
        std::optional<std::pair<Outcome, QString>> got;
        signIn.SignIn(u"me"_s, {u"calendar"_s}, [&](Outcome outcome, const QString &code) { got.emplace(outcome, code); });
        const QUrlQuery asked(system.Opened.last());
        // The address to come back to is itself encoded inside the query, so it is decoded fully
        // before it is read as a URL.
        const QUrl back(asked.queryItemValue(u"redirect_uri"_s, QUrl::FullyDecoded));
        EXPECT_EQ(asked.queryItemValue(u"client_id"_s), u"me"_s);
        EXPECT_EQ(back.host(), u"127.0.0.1"_s);
        const auto visit = [&](QByteArray target) {
            QTcpSocket browser;
            browser.connectToHost(back.host(), quint16(back.port()));
            target.replace("STATE", asked.queryItemValue(u"state"_s).toLatin1());
            browser.write("GET /" + target + " HTTP/1.1\r\nHost: x\r\n\r\n");
            QByteArray page;
            // The listener runs on this same thread, so frames must go on while the browser waits;
            // blocking on the socket would keep the answer from ever coming. The page is whole
            // once the other side has hung up.
            StepUntil(
                [&] {
                    page += browser.readAll();
                    return browser.state() == QTcpSocket::UnconnectedState && !page.isEmpty();
                },
                3);
            return page;
        };
        // An answer with another state is turned away and leaves the question open, so the real
        // one can still come after it.
        EXPECT_TRUE(visit("?state=guessed&code=evil").startsWith("HTTP/1.1 404"));
        EXPECT_FALSE(got);
        // In the last row no browser comes back: SignOut ends the open question, which is told as
        // Cancelled.
        if (*c.answer)
            EXPECT_TRUE(visit(c.answer).startsWith("HTTP/1.1 200"));
        else
            signIn.SignOut();
        ASSERT_TRUE(StepUntil([&] { return got.has_value(); }));
        EXPECT_EQ(got->first, c.outcome);
        EXPECT_EQ(got->second, c.code);
    }
    system.Launching = launching;
}
