// Everything that the game asks before it knows its player.
#include "records/endpoints/Session.h"
#include "sandbox/Server.h"
#include "sandbox/endpoints/Endpoints.h"

#include <QFile>

namespace Sandbox {
using namespace Qt::StringLiterals;

// One day. It goes to the store and to the game alike, so both count the same life of a token.
static constexpr int TokenSeconds = 24 * 3600;

// "Android: 1.2" of the file that the content itself carries.
static QString ResourceVersion(const Server &server)
{
    // Read anew for each request, so a changed file is noticed without a restart. One that cannot
    // be opened gives an empty version.
    QFile file(server.Content + u"/server/Assets/AddressableAssetsData/VersionFiles/ResourceVersion.txt"_s);
    const QString text = file.open(QFile::ReadOnly) ? QString::fromUtf8(file.readAll()) : QString();
    // From "Android: 1.2" and a second line "iOS: 1.3" the part between the first two colons is "
    // 1.2", a line break and "iOS"; cut at the break and trimmed, it is "1.2".
    return text.section(u':', 1, 1).section(u'\n', 0, 0).trimmed();
}

void AddStart(Server &server)
{
    server.On<Api::ConnectionInfoRequest>(
        [](Session &session, const Api::ConnectionInfoRequest &) {
            const QString url = session.Host.Url;
            // mid(4) drops the letters "http" and keeps the rest, so http becomes ws and https
            // becomes wss.
            return Api::ConnectionInfoResponseData{url, url + u"/content"_s, u"ws"_s + url.mid(4) + u"/chat"_s};
        },
        Server::ForEveryone);

    server.On<Api::VersionsRequest>(
        [](Session &session, const Api::VersionsRequest &request) {
            // The game is told its own version back, so it finds no newer app to ask for.
            const QString app = request.common ? request.common->app_version : u"1.0.0"_s, resources = ResourceVersion(session.Host);
            return Api::DefinitionVersions{app, app, resources, resources, session.Tables->Version(), 0, 0};
        },
        Server::ForEveryone);

    server.On<Api::LoginRequest>(
        [](Session &session, const Api::LoginRequest &request) {
            const int32_t player = session.Store.FindByUserCode(request.user_code);
            // Asked before the general refusal, so that a code left on a former phone gets its own
            // answer.
            if (!player && session.Store.IsOfFormerPhone(request.user_code)) throw MovedAway();
            if (!player) throw Refusal{u"10015"_s, {}};
            // Enter comes first, because is_deleted is read from session.Player.
            session.Enter(player);
            if (session.Player.is_deleted) throw Refusal{u"10015"_s, {}};
            session.Player.last_login_time = int32_t(session.Now);
            if (request.common) session.Player.os = request.common->os;
            const QString token = Secret(32);
            // Each login adds a token; this code withdraws no earlier one.
            session.Store.AddToken(player, token, TokenSeconds);
            return Api::DefinitionTokenData{token, u"bearer"_s, TokenSeconds};
        },
        Server::ForEveryone);

    server.On<Api::MasterListRequest>(
        [](Session &session, const Api::MasterListRequest &) { session.Document = session.Tables->MasterBytes; });

    // Both tables each time: the game does not say honestly what it has.
    server.On<Api::MasterStoryRequest>([](Session &session, const Api::MasterStoryRequest &) {
        // The tables travel as ready bytes in Document, beside a reply that is itself left blank.
        session.Document = session.Tables->StoryBytes;
        return Api::MasterStoryResponseData();
    });
}

} // namespace Sandbox
