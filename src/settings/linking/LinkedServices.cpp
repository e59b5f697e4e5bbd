/*
 * Keeps, for each boyfriend, whether calendar and weather are linked, and changes that on the
 * server. The server deals with whoever is active, so reading and changing both go through the
 * boyfriends in turn, switch to each one and switch back at the end. An update first reads what is
 * still unknown, then picks those whose state differs, and stores a new state once the server has
 * accepted it. Turning the calendar on may need a sign-in before that.
 */
#include "settings/linking/LinkedServices.h"

#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/ProfileRules.h"
#include "net/Endpoint.h"
#include "net/OtherBoyfriend.h"
#include "net/PlayerDataManager.h"
#include "records/endpoints/Settings.h"
#include "settings/linking/GoogleOAuthManager.h"
#include "shell/dialogs/Ask.h"
#include "shell/location/LocationManager.h"
#include "shell/transitions/Transitions.h"

using namespace Qt::StringLiterals;

namespace Drov {
// ---- how it stands

std::vector<int> LinkedServices::SelectedFirst()
{
    // The selected one leads because Read and Change treat him as already active and make no
    // switch for him. With 3 selected among 1, 3, 5 the order is 3, 1, 5; were he later in the
    // row, his call would reach the one before him.
    const int selected = PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;
    std::vector<int> ids{selected};
    for (const auto &boyfriend : PlayerDataManager::Instance()->Boyfriends)
        if (boyfriend.mst_boyfriend_id != selected) ids.push_back(boyfriend.mst_boyfriend_id);
    return ids;
}

LinkedServices::Setting LinkedServices::getCurrentSetting(const Api::UserInfoResponseData &data)
{
    // Without a boyfriend in the answer both services count as off. The calendar is on once a
    // fetch date other than 0 is there.
    return {{CALENDAR, data.boyfriend && data.boyfriend->cal_last_fetched_date != 0},
            {WEATHER, data.boyfriend && data.boyfriend->weather_cap_flag == 1}};
}

QString LinkedServices::HomeArea(const Api::UserInfoResponseData &data, int boyfriendId)
{
    return ProfileRules::AnswersByKey(MasterDataDeserializer::Instance(), data.ums, boyfriendId).value(u"homeArea"_s);
}

// The server tells only of him who is active.
Task LinkedServices::Read()
{
    const int selected = PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;
    for (const int id : SelectedFirst()) {
        // What is known is not asked again, so a repeated Read fetches just those that failed
        // before.
        if (currentSetting.contains(id)) continue;
        if (id != selected && !co_await OtherBoyfriend::Become(id)) continue;
        Api::Endpoint<Api::UserInfoRequest> call;
        co_await call.Connect();
        const auto *data = call.Ok() ? &*call.Response.data : nullptr;
        // An answer about somebody else is dropped; the id stays unknown and the next Read tries
        // it again.
        if (!data || !data->boyfriend || data->boyfriend->mst_boyfriend_id != id) continue;
        currentSetting[id] = getCurrentSetting(*data);
        currentUMHomeArea[id] = HomeArea(*data, id);
    }
    // Runs after the loop even if calls in it failed, so that the selected one is active again. If
    // that cannot be done, the game goes back to the title.
    if (!co_await OtherBoyfriend::Return()) Transitions::Instance()->FinalizeAllBeforeReturnToTitle();
}

bool LinkedServices::IsOnForAny(ApiType type) const
{
    return std::ranges::any_of(currentSetting, [type](const Setting &setting) { return setting.value(type); });
}

// ---- changes

Task LinkedServices::Tell(Ref<ScreenBase> screen, QString text)
{
    if (screen) co_await Drov::Tell(screen.Get(), text);
}

bool LinkedServices::Knows(std::optional<int> boyfriendId) const
{
    // For all of them, one known state is enough to go on; those unknown are left out by Targets.
    return boyfriendId ? currentSetting.contains(*boyfriendId) : !currentSetting.isEmpty();
}

std::vector<int> LinkedServices::Targets(ApiType type, bool isOn, std::optional<int> boyfriendId) const
{
    std::vector<int> targets = SelectedFirst();
    // If 1 is on, 2 is off and 3 is unknown, turning on for all leaves only 2.
    std::erase_if(targets,
                  [&](int id) { return (boyfriendId && id != *boyfriendId) || !currentSetting.contains(id) || IsOn(type, id) == isOn; });
    return targets;
}

Task LinkedServices::updateWeatherAPI(bool isOn, std::optional<int> boyfriendId, Ref<ScreenBase> screen)
{
    co_await Read();
    if (!Knows(boyfriendId)) co_return co_await Tell(screen, TextHolder::FailedText);
    auto targets = Targets(WEATHER, isOn, boyfriendId);
    // Taken before the home areas are checked, to tell nobody left to change from nobody with a
    // home area. If just some lack one, they are passed over without a message.
    const bool any = !targets.empty();
    // His sky is that over her home. It can be taken from him at any time.
    if (isOn) std::erase_if(targets, [this](int id) { return currentUMHomeArea.value(id).isEmpty(); });
    if (any && targets.empty()) co_return co_await Tell(screen, TextHolder::NoHomeAreaText);
    co_await Change(WEATHER, isOn, targets, {}, screen);
}

Task LinkedServices::updateCalendarAPI(bool isOn, std::optional<int> boyfriendId, Ref<ScreenBase> screen)
{
    co_await Read();
    if (!Knows(boyfriendId)) co_return co_await Tell(screen, TextHolder::FailedText);
    auto *account = GoogleOAuthManager::Instance();
    QString authCode = u""_s;
    if (isOn && !IsOnForAny(CALENDAR)) { // one sign-in serves them all
        const auto code = co_await SignIn(screen);
        if (!code) {
            // She may have given up while the sign-in was still open; this ends it.
            account->Logout();
            co_return;
        }
        authCode = *code;
    }
    co_await Change(CALENDAR, isOn, Targets(CALENDAR, isOn, boyfriendId), authCode, screen);
    if (!isOn) account->Logout();
}

// Nothing: she has not signed in. While she is away in another app, a message keeps the place and lets her give up.
TaskOf<std::optional<QString>> LinkedServices::SignIn(Ref<ScreenBase> screen)
{
    struct Answer {
        bool signedIn = false;
        QString code;
    };
    // Shared, because the callback may still come after this coroutine has returned.
    const auto answer = std::make_shared<std::optional<Answer>>();
    auto *account = GoogleOAuthManager::Instance();
    account->Init();
    // Ends an earlier sign-in before the new one starts.
    account->Logout();
    account->LoginForServerAuthCode([answer](bool signedIn, const QString &code) {
        if (!*answer) *answer = Answer{signedIn, code}; // a later one is news of the same sign-in
    });
    // An answer within half a second spares her the waiting message.
    const double soon = FrameLoop::Get().RealTime() + .5;
    co_await Until([=] { return *answer || FrameLoop::Get().RealTime() > soon; });
    if (!*answer) {
        const Ref<UIBase> waiting(
            screen ? ShowMessage(screen.Get(), {.Text = TextHolder::SignInWaitingText, .No = CommonDialogUIType1::TextHolder::CancelText})
                   : nullptr);
        // Ends with an answer or with the message gone. If the screen no longer exists there is no
        // message, so without an answer this counts as giving up at once.
        co_await Until([&] { return *answer || !waiting; });
        if (waiting) waiting->Destroy();
        if (!*answer) co_return std::nullopt; // she gave up, or left
    }
    if ((*answer)->signedIn) co_return (*answer)->code;
    // A failed sign-in is told to her; giving up above is not.
    co_await Tell(screen, TextHolder::FailedText);
    co_return std::nullopt;
}

Task LinkedServices::Change(ApiType type, bool isOn, std::vector<int> targets, QString authCode, Ref<ScreenBase> screen)
{
    const int selected = PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;
    bool failed = false;
    for (const int id : targets) {
        bool ok = id == selected || co_await OtherBoyfriend::Become(id);
        if (ok)
            ok = type == CALENDAR ? co_await sendAuthCode(isOn, authCode) : co_await LocationManager::Instance()->LinkWeatherStatus(isOn);
        // Stored one by one, so a failure leaves that one's state as it was and the others still
        // get their turn. She hears of failures once, after the loop.
        if (ok) currentSetting[id][type] = isOn;
        failed |= !ok;
    }
    // Comes before the message, so she is not kept reading while another one is active. If it
    // fails, the way to the title replaces the message.
    if (!co_await OtherBoyfriend::Return()) co_return Transitions::Instance()->FinalizeAllBeforeReturnToTitle();
    if (failed) co_await Tell(screen, TextHolder::FailedText);
}

TaskOf<bool> LinkedServices::sendAuthCode(bool loginOk, QString authCode)
{
    Api::Endpoint<Api::ApilinkagCalendarRequest> call;
    // Neither field names a boyfriend, so Change has to make the right one active before this
    // call.
    call.Request.is_cooperation_on = loginOk;
    call.Request.auth_code = authCode;
    co_await call.Connect();
    co_return call.Ok();
}
} // namespace Drov
