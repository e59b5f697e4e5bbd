#include "sandbox/Server.h"
#include "masterdata/rules/JapanTime.h"
#include "sandbox/chat/Rooms.h"
#include "sandbox/endpoints/Endpoints.h"

#include <QRegularExpression>

namespace Sandbox {
using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

// For a game that never ends but by a kill.
static constexpr auto FirstCopy = 1min, CopyAgain = 10min;

Session::Session(Server &server, qint64 now)
    : Host(server), Store(server.Store), Tables(server.Tables.Get()), Master(Tables->Master()), Now(now)
{
}

BoyfriendState &Session::Active() { return Owned(Player.mst_boyfriend_id); }

BoyfriendState &Session::Owned(int32_t boyfriendId)
{
    if (auto *boyfriend = Player.Boyfriend(boyfriendId)) return *boyfriend;
    throw Refusal{u"20001"_s, u"まだ出会っていない彼です。"_s};
}

void Session::CompareTables(const Maybe<Api::DefinitionCommon> &common)
{
    HasOldTables = common && !common->master_version.isEmpty() && common->master_version != Tables->Version();
}

// A clock that was ahead for a while leaves times behind that have yet to come. Whatever counts from them would wait for that day.
static void ForgetTheFuture(PlayerState &player, int32_t now)
{
    for (int32_t *time : {&player.ad_recoveries_reset, &player.takeover_failed_at, &player.home_at}) *time = std::min(*time, now);
    for (auto &boyfriend : player.boyfriends) {
        for (int32_t *time : {&boyfriend.recovery_last_datetime, &boyfriend.heard_at, &boyfriend.spoke_at, &boyfriend.began_at})
            *time = std::min(*time, now);
        const int32_t ahead = std::max(0, boyfriend.grave_at - now);
        boyfriend.grave_at -= ahead;
        boyfriend.grave_until -= ahead;
        boyfriend.answers_at = std::min(boyfriend.answers_at, now + 12 * 3600);
        if (boyfriend.free_until > now + 3600) boyfriend.free_until = 0;
    }
}

void Session::Enter(int32_t player)
{
    auto found = Store.Load(player);
    if (!found) throw Refusal{u"10015"_s, {}};
    Player = *found;
    ForgetTheFuture(Player, int32_t(Now));
}

int32_t Session::Status() const
{
    return Player.pass_until > Now ? std::max(Player.pass_status, Player.subscribe_status) : Player.subscribe_status;
}

int32_t Session::Today() const { return int32_t(Drov::JapanTime::GameDay(Now)); }

Server::Server(const QString &folder, const QString &content)
    : Content(content), Tables(content + u"/game"_s), Rooms(new Sandbox::Rooms(*this))
{
    Rooms->setParent(this);
    open = Store.Open(folder);
    if (!open) return;
    clockOffset = Store.Get(u"clock"_s).toLongLong();
    AddEndpoints(*this);
    connect(&copying, &QTimer::timeout, this, [this] {
        copying.start(CopyAgain);
        Store.KeepCopy();
    });
    copying.start(FirstCopy);
}

Server::~Server()
{
    if (open) Store.KeepCopy();
}

qint64 Server::NowMs() const { return QDateTime::currentMSecsSinceEpoch() + clockOffset; }

void Server::SetClock(qint64 offsetMs)
{
    clockOffset = offsetMs;
    Store.Set(u"clock"_s, QString::number(offsetMs));
}

void Server::After(double seconds, QObject *context, const std::function<void()> &work)
{
    if (!Passed) return QTimer::singleShot(int(seconds * 1000), context, work);
    auto *timer = new QTimer(context);
    connect(timer, &QTimer::timeout, context, [this, timer, work, due = Passed() + seconds] {
        if (Passed() < due) return;
        timer->stop();
        timer->deleteLater();
        work();
    });
    timer->start(1);
}

int32_t Server::PlayerOf(const QString &token)
{
    int32_t player = 0;
    Act(0, [&](Session &session) {
        const auto found = Store.FindToken(token);
        if (!found.isExpired) player = found.player;
    });
    return player;
}

Api::DefinitionCommonResponse Server::Common(const Session &session) const
{
    return {int32_t(session.Now), DemandsAppUpdate, session.IsNewDate};
}

QByteArray Server::Joined(const QByteArray &document, const Api::DefinitionCommonResponse &common)
{
    return document.left(document.lastIndexOf('}')) + ",\"common\":" + ToJson(common) + '}';
}

static QByteArray ErrorBody(const QStringList &codes, const QString &message)
{
    ErrorFromServerClass body;
    for (const QString &code : codes) body.error.push_back({code, message});
    return ToJson(body);
}

struct Undone {}; // takes back what a call did

static Refusal BackToTitle() { return {u"10012"_s, u"タイトルに戻ります。"_s}; }

static bool HasPaid(const PlayerState &before, const PlayerState &now)
{
    return now.love < before.love || now.free_love < before.free_love || now.ring < before.ring || now.chain < before.chain ||
           now.gift_point < before.gift_point;
}

static void Admit(Session &session, const QByteArray &authorization)
{
    const auto token = session.Store.FindToken(QString::fromLatin1(authorization.startsWith("Bearer ") ? authorization.mid(7) : ""));
    if (token.isOfFormerPhone) throw MovedAway();
    if (!token.player) throw Refusal{u"10010"_s, u"認証に失敗しました。"_s};
    if (token.isExpired) throw BackToTitle();
    session.Enter(token.player);
    if (session.Player.is_deleted) throw Refusal{u"10015"_s, {}};
    session.IsNewDate = session.Player.last_day != session.Today();
    if (!session.IsNewDate) return;
    session.Player.last_day = session.Today();
    ++session.Player.login_days;
}

Reply Server::Post(const QString &path, const QByteArray &authorization, const QByteArray &body, const Fault &fault)
{
    Seen seen{path, {}, 0, 200, {}};
    Reply reply;
    const auto refuse = [&](int status, const QStringList &codes, const QString &message) {
        reply = {status, ErrorBody(codes, message)};
        seen.code = codes.join(u',');
    };
    if (fault.Refuses()) {
        if (!fault.codes.isEmpty())
            refuse(fault.status ? fault.status : 400, fault.codes,
                   fault.message.isEmpty() ? u"しばらくしてからお試しください。"_s : fault.message);
        else
            reply = {fault.status ? fault.status : 502, fault.html ? "<html><body>Bad Gateway</body></html>" : "", "text/html"};
    } else if (!calls.contains(path)) {
        refuse(404, {u"10404"_s}, u"まだ準備中です。"_s);
    } else {
        Session session(*this, Now());
        try {
            Together(session, [&] {
                if (calls[path].access == ForPlayers) Admit(session, authorization);
                const PlayerState before = session.Player;
                reply.body = calls[path].answer(session, body, seen.request);
                // She has agreed to another price, perhaps. At the title she gets the tables of today.
                if (session.HasOldTables && HasPaid(before, session.Player)) throw BackToTitle();
                if (fault.no) throw Undone();
            });
            if (fault.empty) reply.body = "{\"common\":" + ToJson(Api::DefinitionCommonResponse{int32_t(Now())}) + '}';
        } catch (const Undone &) {
            static const QRegularExpression success(u"(\"is_\\w+_success\":)true"_s), status(u"(\"status\":)\\d+"_s);
            reply.body = QString::fromUtf8(reply.body).replace(success, u"\\1false"_s).replace(status, u"\\10"_s).toUtf8();
        } catch (const Refusal &refusal) {
            refuse(400, refusal.code.split(u','), refusal.message);
        } catch (const std::exception &error) {
            qWarning("%s: %s", qPrintable(path), error.what());
            const auto *failure = dynamic_cast<const StoreFailure *>(&error);
            refuse(500, {u"10500"_s},
                   failure && failure->IsFullDisk()
                       ? u"端末の空き容量がなくなって、\n保存できませんでした。\n\n少し空けてから、\nもう一度ためしてください。"_s
                       : u"サーバーでエラーが発生しました。"_s);
        }
        if (session.Player.id) lastPlayer = seen.player = session.Player.id;
    }
    seen.status = reply.status;
    Log << seen;
    if (Log.size() > 5000) Log.remove(0, 1000);
    return reply;
}

// A player's calls and what happens to her meanwhile come one after the other, each with the state that the last one left.
void Server::Together(Session &session, const std::function<void()> &step)
{
    const auto keep = [&] {
        if (session.Player.id) Store.Save(session.Player);
        Store.Commit();
    };
    Store.Begin();
    try {
        step();
        keep();
    } catch (const Refusal &refusal) {
        refusal.keepChanges ? keep() : Store.Rollback();
        throw;
    } catch (...) {
        Store.Rollback();
        throw;
    }
}

void Server::Act(int32_t player, const std::function<void(Session &)> &step)
{
    Session session(*this, Now());
    try {
        Together(session, [&] {
            if (player) session.Enter(player);
            step(session);
        });
    } catch (const Refusal &refusal) {
        qWarning("The server refused by itself: %s", qPrintable(refusal.message));
    } catch (const std::exception &error) {
        qWarning("The server failed by itself: %s", error.what());
    }
}

} // namespace Sandbox

#include "moc_Server.cpp"
