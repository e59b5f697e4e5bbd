#include "net/OtherBoyfriend.h"

#include "engine/storage/SaveStore.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "records/endpoints/Account.h"

namespace Drov::OtherBoyfriend {
static const QString HersKey = QStringLiteral("BoyfriendToReturnTo");
static constexpr int Tries = 3;

static TaskOf<Api::ApiManager::Status> Activate(int boyfriendId, bool quiet)
{
    Api::Endpoint<Api::UserChangeactiveRequest> call;
    call.Quiet = quiet;
    call.Request.mst_boyfriend_id = QString::number(boyfriendId);
    co_await call.Connect();
    if (!call.Ok()) co_return call.ResponseStatus.Status;
    const auto &now = call.Response.data->boyfriend;
    co_return now && now->mst_boyfriend_id == boyfriendId ? Api::ApiManager::Ok : Api::ApiManager::AbnormalResponseCode;
}

// Together with whose account it is: after a takeover there is nobody to return to.
static QString Hers(int boyfriendId) { return PlayerDataManager::CurrentSessionInfo.titleScreenId + u' ' + QString::number(boyfriendId); }

bool IsAway() { return SaveStore::Get().Has(HersKey); }

TaskOf<bool> Become(int boyfriendId)
{
    // Before the call: its answer may be the one that gets lost.
    if (!IsAway()) SaveStore::Get().Save(HersKey, Hers(PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId));
    co_return (co_await Activate(boyfriendId, false)) == Api::ApiManager::Ok;
}

TaskOf<bool> Return()
{
    if (!IsAway()) co_return true;
    const QString stored = SaveStore::Get().Load<QString>(HersKey);
    const int hers = stored.section(u' ', -1).toInt();
    auto status = Api::ApiManager::None;
    if (hers > 0 && stored == Hers(hers))
        for (int left = Tries; left > 0 && status != Api::ApiManager::Ok; --left)
            status = co_await Activate(hers, left > 1); // only the last failure is told
    // A server that was not reached may still agree at the next start.
    if (status == Api::ApiManager::Ok || status == Api::ApiManager::None || status == Api::ApiManager::AbnormalResponseCode)
        SaveStore::Get().Delete(HersKey);
    co_return status == Api::ApiManager::Ok || status == Api::ApiManager::None;
}
} // namespace Drov::OtherBoyfriend
