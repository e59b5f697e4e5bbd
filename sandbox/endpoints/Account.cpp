// Accounts: made, moved to another phone, deleted; and the boyfriends that belong to them.
#include "records/endpoints/Account.h"
#include "common/GlobalVariables.h"
#include "common/Him.h"
#include "masterdata/rules/ChatRules.h"
#include "masterdata/rules/ProfileRules.h"
#include "sandbox/Account.h"
#include "sandbox/Progress.h"
#include "sandbox/chat/Rooms.h"
#include "sandbox/endpoints/Endpoints.h"

#include <sodium.h>

namespace Sandbox {
using namespace Qt::StringLiterals;

static constexpr int AllowedFailures = 5;
static constexpr int FailurePause = 600;

static QString Hashed(const QString &password)
{
    char hash[crypto_pwhash_STRBYTES];
    const QByteArray bytes = password.toUtf8();
    if (sodium_init() < 0 ||
        crypto_pwhash_str(hash, bytes.constData(), size_t(bytes.size()), crypto_pwhash_OPSLIMIT_MIN, crypto_pwhash_MEMLIMIT_MIN))
        throw std::runtime_error("The password cannot be hashed.");
    return QString::fromLatin1(hash);
}

static bool Fits(const QString &password, const QString &hash)
{
    const QByteArray bytes = password.toUtf8(), known = hash.toLatin1();
    return sodium_init() >= 0 && !known.isEmpty() && !crypto_pwhash_str_verify(known.constData(), bytes.constData(), size_t(bytes.size()));
}

// As if her first day with him were over: no tutorial, and nothing that comes up by itself before tomorrow.
static void SkipFirstDay(Session &session, BoyfriendState &boyfriend)
{
    using Drov::Enums::TutorialStep;
    auto &steps = session.Player.tutorial_steps;
    for (const auto step : Drov::Him::Of(boyfriend.mst_boyfriend_id).FirstSteps) steps.push_back(int32_t(step));
    for (int step = int(TutorialStep::PetCamera); step <= int(TutorialStep::IbeYamiMode); ++step)
        if (!Has(steps, step)) steps.push_back(step);
    boyfriend.todays_word_day = session.Player.bonus_day = session.Today();
    session.Player.bonus.reset();
}

BoyfriendState &Meet(Session &session, const Drov::Mst_boyfriends &row)
{
    if (auto *known = session.Player.Boyfriend(row.id)) return *known;
    BoyfriendState boyfriend{row.id, Secret(8), int32_t(session.Now)};
    // The first one has told him who she is: she can't do it herself later.
    for (const auto &other : session.Player.boyfriends)
        for (const auto &known : other.ums) {
            const auto *um = session.Master.mst_ums.Find(known.mst_um_id);
            if (um && Drov::ProfileRules::IsNeverEditable(um->id))
                SetAnswer(session, boyfriend, Drov::ProfileRules::QuestionOf(session.Master, um->question, row.id)->id, known.answer);
        }
    const auto *limits = Drov::ChatRules::Limits(session.Master, session.Status());
    boyfriend.chat_sendable_count = limits ? limits->chats_limits : 0;
    boyfriend.recovery_last_datetime = int32_t(session.Now);
    for (const auto &set : session.Master.mst_todays_words) {
        if (set.mst_boyfriend_id != row.id || set.price) continue;
        boyfriend.todays_words.push_back({row.id, set.id});
        if (!boyfriend.todays_word_id) boyfriend.todays_word_id = set.id;
    }
    for (const auto &group : session.Master.mst_stamp_groups) {
        if (group.mst_boyfriend_id != row.id || group.price || !Drov::ChatRules::IsForSale(group)) continue;
        session.Player.stamp_groups.push_back(group.id);
    }
    if (!session.Host.GuidesNewcomers) SkipFirstDay(session, boyfriend);
    return session.Player.boyfriends.emplace_back(boyfriend);
}

void SetAnswer(Session &session, BoyfriendState &boyfriend, int questionId, const QString &answer)
{
    for (auto &known : boyfriend.ums) {
        if (known.mst_um_id != questionId) continue;
        known.answer = answer;
        return;
    }
    boyfriend.ums.push_back({questionId, answer});
}

Api::DefinitionUser UserOf(const Session &session)
{
    const auto &player = session.Player;
    Api::DefinitionUser user;
    user.id = QString::number(10000000 + player.id);
    user.os = player.os;
    user.device = player.device;
    user.last_login_time = player.last_login_time;
    user.free_love = player.free_love;
    user.love = player.love;
    user.chain = player.chain;
    user.ring = player.ring;
    user.subscribe_status = session.Status();
    user.played_date = player.login_days;
    user.is_push_notification = player.settings.is_push_notification;
    user.bgm_flag = player.settings.bgm_flag;
    user.bgm_volume = player.settings.bgm_volume;
    user.se_volume = player.settings.se_volume;
    user.voice_volume = player.settings.voice_volume;
    user.message_speed = player.settings.message_speed;
    user.city_code = player.city_code;
    user.takeover_id = player.takeover_id;
    return user;
}

bool IsForbidden(const QString &text)
{
    static const QStringList words{u"ばか"_s, u"バカ"_s, u"死ね"_s, u"しね"_s, u"運営"_s, u"admin"_s};
    return std::any_of(words.begin(), words.end(), [&](const QString &word) { return text.contains(word, Qt::CaseInsensitive); });
}

static const Drov::Mst_boyfriends &Named(Session &session, const QString &capName)
{
    if (const auto *row = session.Master.mst_boyfriends.First(&Drov::Mst_boyfriends::cap_name, capName)) return *row;
    throw Refusal{u"20001"_s, u"彼が見つかりません。"_s};
}

// His messages no longer reach it, nor do those that wait for it.
static void LosePhone(Session &session)
{
    session.Host.Pushes.remove(session.Player.device_token);
    session.Player.device_token = u""_s;
}

static void AddCreation(Server &server)
{
    server.On<Api::UserCreateRequest>(
        [](Session &session, const Api::UserCreateRequest &request) {
            PlayerState player;
            player.created_at = int32_t(session.Now);
            player.device = request.device;
            player.takeover_id = Secret(5).toUpper();
            player.picture_secret = Secret();
            session.Store.Add(player);
            session.Store.Run("INSERT INTO pictures VALUES(?, x'')", {player.picture_secret});
            session.Player = player;
            const QString code = Secret();
            session.Store.SetUserCode(player.id, code);
            return Api::UserCreateResponseData{code};
        },
        Server::ForEveryone);

    server.On<Api::UserDeleteRequest>([](Session &session, const Api::UserDeleteRequest &) {
        session.Player.is_deleted = true;
        for (auto &boyfriend : session.Player.boyfriends) boyfriend.known = {}, boyfriend.plans = {};
        LosePhone(session);
        return Api::UserDeleteResponseData{true};
    });

    // The account gets a new code, so that the old phone cannot go on with it.
    server.On<Api::UserTakeoverRequest>(
        [](Session &session, const Api::UserTakeoverRequest &request) {
            const Refusal wrong{u"10000"_s, u"IDまたはパスワードが違います。"_s, true};
            auto found = session.Store.Run("SELECT id FROM players WHERE takeover = ?", {request.takeover_id});
            if (!found.next()) throw wrong;
            session.Enter(found.value(0).toInt());
            found.finish();
            auto &player = session.Player;
            if (session.Now - player.takeover_failed_at >= FailurePause) player.takeover_failures = 0;
            if (player.is_deleted) throw wrong;
            if (player.takeover_failures >= AllowedFailures) {
                const qint64 minutes = (player.takeover_failed_at + FailurePause - session.Now + 59) / 60;
                throw Refusal{u"20007"_s,
                              u"パスワードを何度か\nまちがえたので、\nいまは引き継ぎをお休みしています。\n\nあと%1分たってから、\n"
                              u"もう一度ためしてください。"_s.arg(minutes)};
            }
            if (!Fits(request.takeover_password, player.takeover_password)) {
                ++player.takeover_failures;
                player.takeover_failed_at = int32_t(session.Now);
                throw wrong;
            }
            player.takeover_failures = 0;
            player.device = request.device;
            LosePhone(session);
            session.Store.LeavePhone(player.id);
            session.Host.Rooms->Drop(player.id);
            const QString code = Secret();
            session.Store.SetUserCode(player.id, code);
            return Api::UserTakeoverResponseData{code};
        },
        Server::ForEveryone);

    server.On<Api::UserTakeoverSetpasswordRequest>([](Session &session, const Api::UserTakeoverSetpasswordRequest &request) {
        const auto length = request.takeover_password.size();
        if (length < 8 || length > 16) throw Refusal{u"20002"_s, u"パスワードは8〜16文字で入力してください。"_s};
        session.Player.takeover_password = Hashed(request.takeover_password);
        return Api::UserTakeoverSetpasswordResponseData{Progress::Trophies(session), Progress::Unlocks(session)};
    });
}

static void AddBoyfriends(Server &server)
{
    server.On<Api::NgwordCheckRequest>([](Session &, const Api::NgwordCheckRequest &request) {
        if (IsForbidden(request.first_text) || IsForbidden(request.second_text))
            throw Refusal{u"20500"_s, u"使用できない言葉が含まれています。"_s};
        return Api::NgwordCheckResponseData{true};
    });

    // A phone that lost the first answer asks again and gets the same room.
    server.On<Api::UserSetupRequest>([](Session &session, const Api::UserSetupRequest &request) {
        if (IsForbidden(request.first_name) || IsForbidden(request.last_name))
            throw Refusal{u"20500"_s, u"使用できない言葉が含まれています。"_s};
        if (!QDate::fromString(u"2024-"_s + request.birthday, Qt::ISODate).isValid())
            throw Refusal{u"20003"_s, u"誕生日が正しくありません。"_s};
        const auto &row = Named(session, request.cap_name);
        if (!session.Player.boyfriends.empty() && !session.Player.Boyfriend(row.id)) throw Refusal{u"20004"_s, u"もう彼がいます。"_s};
        BoyfriendState &boyfriend = Meet(session, row);
        for (const auto &[question, answer] : {std::pair(u"lastName"_s, request.last_name), std::pair(u"firstName"_s, request.first_name),
                                               std::pair(u"birthday"_s, request.birthday)}) {
            const auto *um =
                session.Master.mst_ums.First([&](auto &um) { return um.mst_boyfriend_id == row.id && um.question == question; });
            if (um) SetAnswer(session, boyfriend, um->id, answer);
        }
        session.Player.mst_boyfriend_id = row.id;
        return Api::UserSetupResponseData{boyfriend.room_id};
    });

    server.On<Api::UserChangeactiveRequest>([](Session &session, const Api::UserChangeactiveRequest &request) {
        BoyfriendState &boyfriend = session.Owned(request.mst_boyfriend_id.toInt());
        session.Player.mst_boyfriend_id = boyfriend.mst_boyfriend_id;
        Sendable(session, boyfriend);
        return Api::UserChangeactiveResponseData{Api::UserChangeactiveResponseDataBoyfriend{
            boyfriend.mst_boyfriend_id, boyfriend.room_id, boyfriend.chat_sendable_count, boyfriend.recovery_last_datetime}};
    });

    server.On<Api::UserUnlockBoyfriendRequest>([](Session &session, const Api::UserUnlockBoyfriendRequest &request) {
        const auto &row = Named(session, request.cap_name);
        if (session.Player.Boyfriend(row.id)) throw Refusal{u"20004"_s, u"もう出会っています。"_s};
        Pay(session.Player.love, row.unlock_love_count);
        session.Player.purchases.push_back({u"boyfriend"_s, row.id, 1, int32_t(session.Now)});
        const QString room = Meet(session, row).room_id;
        session.Player.mst_boyfriend_id = row.id;
        Progress::Review(session);
        return Api::UserUnlockBoyfriendResponseData{room};
    });
}

void Pay(int32_t &balance, int32_t price)
{
    if (price < 0 || balance < price) throw Refusal{u"20010"_s, u"残高が足りません。"_s};
    balance -= price;
}

void AddAccount(Server &server)
{
    AddCreation(server);
    AddBoyfriends(server);
}

} // namespace Sandbox
