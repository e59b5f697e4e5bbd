#include "net/APIConnectionSwitcher.h"

#include "common/GlobalVariables.h"
#include "engine/net/Http.h"
#include "engine/storage/SaveStore.h"
#include "net/Endpoint.h"
#include "net/ErrorManager.h"
#include "net/VersionManager.h"
#include "records/endpoints/Session.h"

namespace Drov {
QString APIConnectionSwitcher::BootstrapAddress(const QString &branch)
{
    using namespace GlobalVariables;
    if (branch == ProductionBranchName || branch == MasterBranchName) return MasterConnectionInfoBaseUrl;
    if (branch == QABranchName) return QAConnectionInfoBaseUrl;
    if (branch == StagingBranchName) return StagingConnectionInfoBaseUrl;
    if (branch == SandboxBranchName) return SandboxConnectionInfoBaseUrl;
    if (branch == DevelopmentBranchName || branch == FeatureBranchName) return DevelopmentConnectionInfoBaseUrl;
    return {};
}

Task APIConnectionSwitcher::UpdateConnectionUrl(std::function<void(bool)> updateOk, Api::ApiManager::ResponseStatus *status)
{
    auto *api = Api::ApiManager::Instance();
    if (SaveStore::Get().Load(QStringLiteral("InitScreenDebugMenu@skipConnectionInfo"), false)) connectionUrlLoaded = true;
    if (connectionUrlLoaded) {
        if (updateOk) updateOk(true);
        co_return;
    }
    if (const QString address = BootstrapAddress(VersionManager::CurrentVersions.branch); !address.isEmpty()) api->BaseUrl = address;

    Api::Endpoint<Api::ConnectionInfoRequest> call;
    co_await call.Connect();
    bool ok = call.Ok();
    if (ok && !IsAllowedAddress(call.Response.data->web_api_url)) {
        // The token would go to this address with every call.
        ok = false;
        call.ResponseStatus.ReturnsToTitle = true;
        ErrorManager::Instance()->ShowErrorPopup(ErrorManager::ErrorPopupType::ConnectionTimedOut);
    }
    if (status) *status = call.ResponseStatus;
    if (ok) {
        const auto &data = *call.Response.data;
        APIUrl = api->BaseUrl = data.web_api_url;
        WebSocketUrl = data.websocket_url;
        AssetBundleUrl = data.s3_url;
        connectionUrlLoaded = true;
    }
    if (updateOk) updateOk(ok);
    if (!ok && GlobalVariables::ShowDebugTools)
        ErrorManager::Instance()->Dialogs->ShowNetworkMessage(QStringLiteral("APIConnectionSwitcher初期化エラー"), {});
}
} // namespace Drov

#include "moc_APIConnectionSwitcher.cpp"
