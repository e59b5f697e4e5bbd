// There is no push service on a desktop: the game asks its server every few seconds for what has come for this device.
#include "engine/net/Http.h"
#include "engine/services/StandIns.h"
#include "engine/storage/ProtectedStore.h"

#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <sodium.h>

using namespace Qt::StringLiterals;

static constexpr double AskAgain = 3; // seconds

// The same for each start of one player, as a real one mostly is. Whoever knows it gets his messages.
static QString DeviceToken()
{
    const QString name = u"PushStandInToken"_s;
    auto &secrets = ProtectedStore::Get();
    QByteArray token = secrets.Load(name);
    if (token.isEmpty()) {
        token = QByteArray(32, 0);
        randombytes_buf(token.data(), size_t(token.size()));
        token = token.toHex();
        secrets.Save(name, token);
    }
    return u"stand-in-"_s + QString::fromLatin1(token);
}

void PushStandIn::Start()
{
    following.Stop();
    following = TaskHost::Start([this]() -> Task {
        co_await NextFrame();
        if (Next.value_or(Outcome::Done) != Outcome::Done) co_return;
        Token.Set(DeviceToken());
        co_await Follow();
    });
}

Task PushStandIn::Follow()
{
    while (true) {
        co_await RealSeconds(AskAgain);
        if (Server.isEmpty()) continue;
        const auto call = HttpCall::Send({.Url = Server + u"/push/"_s + Token.Get(), .Most = 1 << 20, .StallLimit = 10});
        co_await Until([call] { return call->IsDone(); });
        if (call->State() != HttpCall::Done) continue;
        for (const auto &entry : QJsonDocument::fromJson(call->Body()).array()) {
            const QJsonObject note = entry[u"notification"_s].toObject(), data = entry[u"data"_s].toObject();
            Message message{!note.isEmpty(), note[u"title"_s].toString(), note[u"body"_s].toString(), note[u"icon"_s].toString()};
            for (const QString &key : data.keys()) message.Data[key] = data[key].toString();
            OnMessage(message);
        }
    }
}

void PushStandIn::Subscribe(const QString &topic, std::function<void(Outcome)> done)
{
    Answer([=, this](Outcome outcome) {
        if (outcome == Outcome::Done) Topics << topic;
        done(outcome);
    });
}

void PushStandIn::Receive(const Message &message)
{
    TaskHost::Start([=, this]() -> Task {
        co_await NextFrame();
        OnMessage(message);
    });
}
