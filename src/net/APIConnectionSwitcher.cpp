#include "net/APIConnectionSwitcher.h"

#include "common/DebugMenu.h"
#include "common/GlobalVariables.h"
#include "engine/net/Http.h"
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

TaskOf<Api::ApiManager::ResponseStatus> APIConnectionSwitcher::UpdateConnectionUrl()
{
    auto *api = Api::ApiManager::Instance();
    if (DebugMenu::Chosen<bool>("skipConnectionInfo")) connectionUrlLoaded = true;
    if (connectionUrlLoaded) co_return Api::ApiManager::ResponseStatus{.Status = Api::ApiManager::Ok};
    if (const QString address = BootstrapAddress(VersionManager::CurrentVersions.branch); !address.isEmpty()) api->BaseUrl = address;

    Api::Endpoint<Api::ConnectionInfoRequest> call;
    co_await call.Connect();
    if (call.Ok() && !IsAllowedAddress(call.Response.data->web_api_url)) {
        // The token would go to this address with every call.
        call.ResponseStatus.Status = Api::ApiManager::AbnormalResponseCode;
        call.ResponseStatus.ReturnsToTitle = true;
        ErrorManager::Instance()->ShowErrorPopup(ErrorManager::ErrorPopupType::ConnectionTimedOut);
    }
    if (call.Ok()) {
        const auto &data = *call.Response.data;
        APIUrl = api->BaseUrl = data.web_api_url;
        WebSocketUrl = data.websocket_url;
        AssetBundleUrl = data.s3_url;
        connectionUrlLoaded = true;
    } else if (GlobalVariables::ShowDebugTools) {
        ErrorManager::Instance()->Dialogs->ShowNetworkMessage(QStringLiteral("APIConnectionSwitcher初期化エラー"), {});
    }
    co_return std::move(call.ResponseStatus);
}
} // namespace Drov

#include "moc_APIConnectionSwitcher.cpp"
