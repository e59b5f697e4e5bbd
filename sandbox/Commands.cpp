// What the robot, the tests and a developer can say to the server:
//
//   set love=500 boyfriends.0.favor_level=20     the state of the player who called last, by the names in State.h
//   player 3                                     means another one from here on
//   show                                         her state
//   item 3 5                                     gives five of item 3; also: reward 6 (a present), did vuro 10
//   clock 2026-12-24T05:59+09:00 | clock +1d2h30m | clock now
//   say "おかえり" type=text delay=2 after=1 boyfriend=1
//   meet ibe                                     she has met him, too
//   withdraw                                     he takes back his last message; boyfriend=2 for another one
//   push event_start title=夏祭り                a notification by its id in push.json; boyfriend=2 for the other one
//   fault /home code=10012 once                  see Fault.h; path * for all; "fault off" ends them all
//   fault /settings/update no once               says "is_update_success" false; so does every call with such a field
//   update on | refresh on | timeless on         demand an app update, a new chat history; leave out times of chat frames
//   guide off                                    who begins from here on knows her way, and has had what today brings
//   away on                                      nobody plays: he writes by himself, and it reaches her phone
//   quiet on | quick on | seed 7                 he says nothing, answers at once, chooses the same lines again
//   socket drop | socket 1001                    ends the chat's connections; socket shut | socket open: lets nobody in meanwhile
//   requests /home                               the last calls
//   address http://127.0.0.1:1234                where the game reaches the server, if not directly
#include "masterdata/rules/JapanTime.h"
#include "sandbox/Account.h"
#include "sandbox/Progress.h"
#include "sandbox/Push.h"
#include "sandbox/chat/Rooms.h"

#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <QProcess>
#include <QRegularExpression>
#include <QTimer>

namespace Sandbox {
using namespace Qt::StringLiterals;

static QJsonValue With(const QJsonValue &in, const QStringList &path, const QJsonValue &value)
{
    if (path.isEmpty()) return value;
    if (in.isArray()) {
        QJsonArray array = in.toArray();
        const int at = path.first().toInt();
        if (at < 0 || at >= array.size()) return in;
        array[at] = With(array[at], path.mid(1), value);
        return array;
    }
    QJsonObject object = in.toObject();
    object[path.first()] = With(object[path.first()], path.mid(1), value);
    return object;
}

// "500" and "true" are what they look like, everything else is text. The record refuses what does not fit.
static QJsonValue ValueOf(const QString &text)
{
    const QJsonDocument document = QJsonDocument::fromJson('[' + text.toUtf8() + ']');
    return document.isArray() && document.array().size() == 1 ? document.array().first() : QJsonValue(text);
}

static void Set(Session &session, const QStringList &words)
{
    QJsonValue state = QJsonDocument::fromJson(ToJson(session.Player)).object();
    for (const QString &word : words) {
        const QStringList path = word.section(u'=', 0, 0).split(u'.');
        if (!word.contains(u'=') || !state.toObject().contains(path.first())) throw Refusal{{}, u"No such field: "_s + word};
        state = With(state, path, ValueOf(word.section(u'=', 1)));
    }
    QString error;
    const int32_t id = session.Player.id;
    if (!FromJson(QJsonDocument(state.toObject()).toJson(), session.Player, &error)) throw Refusal{{}, error};
    session.Player.id = id;
}

static qint64 Duration(const QString &text)
{
    static const QRegularExpression part(u"(\\d+)([dhms])"_s);
    qint64 seconds = 0;
    for (auto i = part.globalMatch(text); i.hasNext();) {
        const auto match = i.next();
        seconds += match.captured(1).toLongLong() *
                   QHash<QString, int>{{u"d"_s, 86400}, {u"h"_s, 3600}, {u"m"_s, 60}, {u"s"_s, 1}}[match.captured(2)];
    }
    return seconds;
}

bool Server::Command(const QString &line, QString &answer)
{
    QStringList words = QProcess::splitCommand(line);
    if (words.isEmpty()) return false;
    const QString command = words.takeFirst(), first = words.value(0);
    const bool on = first != "off"_L1;

    const auto clock = [&] {
        const qint64 system = QDateTime::currentMSecsSinceEpoch();
        if (first == "now"_L1) return SetClock(0);
        if (first.startsWith(u'+')) return SetClock(NowMs() - system + Duration(first) * 1000);
        const QDateTime time = QDateTime::fromString(first, Qt::ISODate);
        if (!time.isValid()) throw Refusal{{}, u"No such time: "_s + first};
        SetClock(time.toMSecsSinceEpoch() - system);
    };
    const auto say = [&](Session &session) {
        Line said{first, u"text"_s, 0};
        int boyfriend = session.Player.mst_boyfriend_id;
        for (const QString &word : words.mid(1)) {
            const QString name = word.section(u'=', 0, 0), value = word.section(u'=', 1);
            if (name == "type"_L1)
                said.type = value;
            else if (name == "delay"_L1)
                said.delay = value.toInt();
            else if (name == "after"_L1)
                said.after = value.toDouble();
            else if (name == "boyfriend"_L1)
                boyfriend = value.toInt();
            else
                throw Refusal{{}, u"No such word: "_s + word};
        }
        session.Owned(boyfriend);
        if (said.after > 0)
            Rooms->Promise(session, boyfriend, {said});
        else
            Rooms->Say(session, boyfriend, said);
    };
    const auto withdraw = [&](Session &session) {
        const QString who = first.section(u'=', 1);
        Rooms->Withdraw(session, who.isEmpty() ? session.Active().mst_boyfriend_id : who.toInt());
        DemandsChatRefresh = true; // her phone may have the message already
    };
    const auto push = [&](Session &session) {
        QHash<QString, QString> values;
        for (const QString &word : words.mid(1)) values[word.section(u'=', 0, 0)] = word.section(u'=', 1);
        const int boyfriend = values.value(u"boyfriend"_s, QString::number(session.Player.mst_boyfriend_id)).toInt();
        const auto last = Rooms->Messages(session, boyfriend, 0, std::numeric_limits<qint64>::max(), 1);
        if (!Push(session, boyfriend, first, values, last.empty() ? QString() : last[0].message_id))
            throw Refusal{{}, u"No such notification: "_s + first};
    };
    const auto fault = [&] {
        QString error;
        if (first == "off"_L1) return Faults.Clear();
        if (!Faults.Set(first, words.mid(1), error)) throw Refusal{{}, error};
    };
    const auto requests = [&] {
        for (const Seen &seen : Log)
            if (first.isEmpty() || seen.path == first) answer += u"%1 %2 %3\n"_s.arg(seen.path).arg(seen.status).arg(seen.code);
    };

    const QHash<QString, std::function<void(Session &)>> forPlayers{
        {u"set"_s, [&](Session &session) { Set(session, words); }},
        {u"show"_s, [&](Session &session) { answer = FullText(session.Player); }},
        {u"item"_s, [&](Session &session) { Progress::AddItem(session, first.toInt(), words.value(1, u"1"_s).toInt()); }},
        {u"reward"_s, [&](Session &session) { Progress::GivePresent(session, first.toInt(), Remark::Operator); }},
        {u"did"_s, [&](Session &session) { Progress::Did(session, first, words.value(1, u"1"_s).toInt()); }},
        {u"say"_s, say},
        {u"meet"_s,
         [&](Session &session) {
             const auto *him = session.Master.mst_boyfriends.First(&Drov::Mst_boyfriends::cap_name, first);
             if (!him) throw Refusal{{}, u"Nobody is called "_s + first};
             Meet(session, *him);
         }},
        {u"withdraw"_s, withdraw},
        {u"push"_s, push},
    };
    const QHash<QString, std::function<void()>> forServer{
        {u"player"_s, [&] { lastPlayer = first.toInt(); }},
        {u"clock"_s, clock},
        {u"fault"_s, fault},
        {u"update"_s, [&] { DemandsAppUpdate = on; }},
        {u"guide"_s, [&] { GuidesNewcomers = on; }},
        {u"refresh"_s, [&] { DemandsChatRefresh = on; }},
        {u"timeless"_s, [&] { Rooms->LeavesOutTime = on; }},
        {u"quiet"_s, [&] { Rooms->IsSilent = on; }},
        {u"quick"_s, [&] { Rooms->IsQuick = on; }},
        {u"away"_s, [&] { Rooms->LiveOn(on); }},
        {u"seed"_s, [&] { Rooms->Random.seed(first.toUInt()); }},
        {u"socket"_s,
         [&] {
             Rooms->Shut = first == u"shut"_s;
             if (first != u"open"_s) Rooms->DropAll(first.toInt());
         }},
        {u"requests"_s, requests},
        {u"address"_s, [&] { Url = first; }},
    };
    try {
        if (forServer.contains(command)) {
            forServer[command]();
        } else if (forPlayers.contains(command)) {
            Session session(*this, Now());
            Together(session, [&] {
                if (!lastPlayer) throw Refusal{{}, u"Nobody has played yet."_s};
                session.Enter(lastPlayer);
                forPlayers[command](session);
            });
        } else {
            answer = u"No such command: "_s + command;
            return false;
        }
    } catch (const Refusal &refusal) {
        answer = refusal.message;
        return false;
    } catch (const std::exception &error) {
        answer = QString::fromUtf8(error.what());
        return false;
    }
    return true;
}

} // namespace Sandbox
