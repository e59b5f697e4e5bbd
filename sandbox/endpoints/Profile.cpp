// What the server knows of the player, and what she tells it.
#include "records/endpoints/Account.h"
#include "records/endpoints/Settings.h"
#include "sandbox/Account.h"
#include "sandbox/Progress.h"
#include "sandbox/chat/Rooms.h"
#include "sandbox/endpoints/Endpoints.h"

namespace Sandbox {
using namespace Qt::StringLiterals;

// A row of NearestCity's table. `code` goes into the player's state as city_code, `name` is shown
// to her; both coordinates are in degrees.
struct City {
    QString name, code;
    float latitude, longitude;
};

// Compares the position with every row and gives the closest. There is no greatest distance, so a
// position abroad still gets one of these cities. The table is static, so the reference stays good
// after the return; it must keep at least one row, as the result of min_element is dereferenced
// unchecked.
static const City &NearestCity(float latitude, float longitude)
{
    static const QVector<City> cities{{u"札幌市"_s, u"01100"_s, 43.06f, 141.35f},     {u"仙台市"_s, u"04100"_s, 38.27f, 140.87f},
                                      {u"さいたま市"_s, u"11100"_s, 35.86f, 139.65f}, {u"千葉市"_s, u"12100"_s, 35.61f, 140.11f},
                                      {u"新宿区"_s, u"13104"_s, 35.69f, 139.70f},     {u"渋谷区"_s, u"13113"_s, 35.66f, 139.70f},
                                      {u"横浜市"_s, u"14100"_s, 35.44f, 139.64f},     {u"名古屋市"_s, u"23100"_s, 35.18f, 136.91f},
                                      {u"京都市"_s, u"26100"_s, 35.01f, 135.77f},     {u"大阪市"_s, u"27100"_s, 34.69f, 135.50f},
                                      {u"神戸市"_s, u"28100"_s, 34.69f, 135.20f},     {u"広島市"_s, u"34100"_s, 34.39f, 132.46f},
                                      {u"福岡市"_s, u"40130"_s, 33.59f, 130.40f},     {u"那覇市"_s, u"47201"_s, 26.21f, 127.68f}};
    // A degree of longitude is shorter than one of latitude by the cosine of the latitude, about
    // .8 in the middle of Japan. For 35.00, 135.60 Kyoto is hypot(.01, .17 * .8) = .14 away and
    // Osaka hypot(.31, .10 * .8) = .32, so Kyoto wins.
    const auto distance = [&](const City &city) { return std::hypot(city.latitude - latitude, (city.longitude - longitude) * .8f); };
    return *std::min_element(cities.begin(), cities.end(), [&](auto &a, auto &b) { return distance(a) < distance(b); });
}

// To be called before a position is stored or looked up; NearestCity itself would take any
// numbers.
static void CheckPosition(float latitude, float longitude)
{
    // Asked as "not within" rather than "outside": each comparison with NaN is false, so NaN is
    // refused too. The limits themselves, 90 and 180, are allowed.
    if (!(std::abs(latitude) <= 90 && std::abs(longitude) <= 180)) throw Refusal{u"20003"_s, u"位置情報が正しくありません。"_s};
}

static Api::UserInfoResponseData Info(Session &session, const Api::UserInfoRequest &)
{
    auto &player = session.Player;
    Api::UserInfoResponseData data;
    data.user = UserOf(session);
    data.ums = data.ums.Empty();
    // No boyfriend yet is -1: 0 would count as somebody.
    data.boyfriend = Api::UserInfoResponseDataBoyfriend{-1, u""_s};
    // Without a boyfriend the reply keeps the -1 from above and an empty list of questions.
    if (auto *boyfriend = player.Boyfriend(player.mst_boyfriend_id)) {
        // Called for its effect on him, its result is not used. It has to come before his fields
        // are copied into the reply below, chat_sendable_count among them.
        Sendable(session, *boyfriend);
        // A question opens in the game as soon as it is listed, answered or not.
        for (const auto &um : session.Master.mst_ums) {
            // Her answers are kept with him, by the id of the question; a question without a row
            // there has not been answered.
            const auto answer = std::find_if(boyfriend->ums.begin(), boyfriend->ums.end(), [&](auto &a) { return a.mst_um_id == um.id; });
            const bool isKnown = answer != boyfriend->ums.end();
            // An answered question stays listed even if its unlock would not open it now. An open
            // one without an answer goes out with an empty text.
            if (um.mst_boyfriend_id == boyfriend->mst_boyfriend_id && (isKnown || Progress::Opens(session, *boyfriend, um.mst_unlock_id)))
                data.ums.push_back({um.id, isKnown ? answer->answer : u""_s});
        }
        data.boyfriend = Api::UserInfoResponseDataBoyfriend{boyfriend->mst_boyfriend_id,    boyfriend->room_id,
                                                            boyfriend->weather_cap_flag,    boyfriend->cal_last_fetched_date,
                                                            boyfriend->chat_sendable_count, boyfriend->recovery_last_datetime};
        data.chat_count = Progress::Times(*boyfriend, u"vuro"_s);
    }
    data.tutorial_steps = player.tutorial_steps.Rows();
    data.items = player.items.Rows();
    return data;
}

// A phone belongs to whoever registered it last: the boyfriend of a former account writes to it no more.
static void TakePhone(Session &session, const QString &token)
{
    // The ids are gathered first, so that the query is done before the loop loads and saves
    // players.
    QVector<int32_t> known;
    // Only a coarse search: instr finds the token anywhere in the saved state, so a player may
    // turn up who merely has the same characters elsewhere. The exact comparison follows in the
    // loop.
    for (auto all = session.Store.Run("SELECT id FROM players WHERE instr(state, ?)", {token}); all.next();) known << all.value(0).toInt();
    for (const int32_t id : known) {
        auto other = session.Store.Load(id);
        // Her own record is passed over, since session.Player holds it and gets the token below.
        // An empty token takes nothing from anybody: a record with an empty one is skipped here,
        // and any other differs from it.
        if (id == session.Player.id || other->device_token.isEmpty() || other->device_token != token) continue;
        other->device_token = u""_s;
        session.Store.Save(*other);
        // What the running server keeps under this token came from the former account, so it goes
        // together with that account's claim.
        session.Host.Pushes.remove(token);
    }
    session.Player.device_token = token;
}

static void AddAnswers(Server &server)
{
    server.On<Api::UserInfoRequest>(Info);

    server.On<Api::UserUmUpdateRequest>([](Session &session, const Api::UserUmUpdateRequest &request) {
        // All refusals come before SetAnswer, so a refused answer changes nothing.
        const auto *um = session.Master.mst_ums.Find(request.mst_um_id);
        if (!um) throw Refusal{u"20003"_s, u"その質問はありません。"_s};
        if (IsForbidden(request.answer)) throw Refusal{u"20500"_s, u"使用できない言葉が含まれています。"_s};
        // The answer goes to the boyfriend whose question it is, who need not be the one she is
        // with now.
        SetAnswer(session, session.Owned(um->mst_boyfriend_id), um->id, request.answer);
        // Asked after the answer is set, so that trophies and unlocks which depend on it can come
        // with this reply.
        return Api::UserUmUpdateResponseData{Api::DefinitionInformation{um->id, request.answer}, Progress::Trophies(session),
                                             Progress::Unlocks(session)};
    });

    server.On<Api::UserProfileimageRequest>([](Session &session, const Api::UserProfileimageRequest &) {
        const QString url = session.Host.Url + u"/profile/"_s + session.Player.picture_secret;
        auto found = session.Store.Run("SELECT length(bytes) FROM pictures WHERE secret = ?", {session.Player.picture_secret});
        // Both addresses are the same picture. The flag is true only if a row exists and holds at
        // least one byte; the length is asked for, so the picture itself is not read.
        return Api::UserProfileimageResponseData{url, url, found.next() && found.value(0).toInt() > 0};
    });

    server.On<Api::UserDevicetokenRequest>([](Session &session, const Api::UserDevicetokenRequest &request) {
        TakePhone(session, request.device_token);
        return Api::UserDevicetokenResponseData{true};
    });
}

static void AddPlaces(Server &server)
{
    server.On<Api::UserLocationRequest>([](Session &session, const Api::UserLocationRequest &request) {
        // Throws before either coordinate is written, so the old position survives a bad request.
        CheckPosition(request.latitude, request.longitude);
        session.Player.latitude = request.latitude;
        session.Player.longitude = request.longitude;
        return Api::UserLocationResponseData{true};
    });

    server.On<Api::UserAddressRequest>([](Session &session, const Api::UserAddressRequest &request) {
        CheckPosition(request.latitude, request.longitude);
        if (request.place_key != "homeArea"_L1 && request.place_key != "companyArea"_L1)
            throw Refusal{u"20003"_s, u"場所が正しくありません。"_s};
        // The code is worked out for both places and sent back, but only that of her home is kept;
        // a request for companyArea leaves city_code as it was.
        const QString code = NearestCity(request.latitude, request.longitude).code;
        if (request.place_key == "homeArea"_L1) session.Player.city_code = code; // his weather is that of her home
        return Api::UserAddressResponseData{code, Progress::Trophies(session), Progress::Unlocks(session)};
    });

    // Only a lookup for display: it takes no part of the session and stores nothing.
    server.On<Api::UserAddressNameRequest>([](Session &, const Api::UserAddressNameRequest &request) {
        CheckPosition(request.latitude, request.longitude);
        return Api::UserAddressNameResponseData{NearestCity(request.latitude, request.longitude).name};
    });
}

static void AddSettings(Server &server)
{
    server.On<Api::SettingsUpdateRequest>([](Session &session, const Api::SettingsUpdateRequest &r) {
        // Both ends count: 0 and 100 are volumes, 101 is not.
        const auto isVolume = [](int volume) { return volume >= 0 && volume <= 100; };
        const bool fits =
            isVolume(r.bgm_volume) && isVolume(r.se_volume) && isVolume(r.voice_volume) && r.message_speed >= 0 && r.message_speed <= 5;
        // All or nothing: a single value out of range leaves every old setting in place. She gets
        // false for it, not a refusal.
        if (fits)
            session.Player.settings = {r.bgm_flag, r.bgm_volume, r.se_volume, r.voice_volume, r.message_speed, r.is_push_notification};
        return Api::SettingsUpdateResponseData{fits};
    });

    server.On<Api::SettingsResetRequest>([](Session &session, const Api::SettingsResetRequest &) {
        // The defaults are those of a fresh PlayerState, so they are written down in one place
        // only. The reply carries them for the game to show.
        session.Player.settings = PlayerState().settings;
        return Api::SettingsResetResponseData{session.Player.settings};
    });
}

void AddProfile(Server &server)
{
    AddAnswers(server);
    AddPlaces(server);
    AddSettings(server);
}

} // namespace Sandbox
