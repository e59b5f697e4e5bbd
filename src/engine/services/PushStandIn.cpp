// There is no push service on a desktop: the game asks its server every few seconds for what has come for this device.
#include "engine/net/Http.h"
#include "engine/services/StandIns.h"

#include <QCryptographicHash>
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>

using namespace Qt::StringLiterals;

static constexpr double AskAgain = 3; // seconds

// The same for each start of one player, as a real one mostly is.
void PushStandIn::Start()
{
    following.Stop();
    following = TaskHost::Start([this]() -> Task {
        co_await NextFrame();
        const QByteArray player = Device::Get().DataFolder.toUtf8();
        if (Next.value_or(Outcome::Done) != Outcome::Done) co_return;
        Token.Set(u"stand-in-"_s + QString::fromLatin1(QCryptographicHash::hash(player, QCryptographicHash::Sha256).toHex()));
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
