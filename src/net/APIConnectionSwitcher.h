#pragma once
// Asks the build's own server, once per run, which servers to use.
#include "engine/core/Objects.h"
#include "net/ApiManager.h"

namespace Drov {
class APIConnectionSwitcher : public Manager, public Instanced<APIConnectionSwitcher> {
    Q_OBJECT
public:
    APIConnectionSwitcher() : Instanced(this) {}

    QString APIUrl, WebSocketUrl, AssetBundleUrl;

    // Ok when the addresses are known. Otherwise the player has been told.
    TaskOf<Api::ApiManager::ResponseStatus> UpdateConnectionUrl();
    // Empty for a branch that has no server of its own.
    static QString BootstrapAddress(const QString &branch);

private:
    bool connectionUrlLoaded = false;
};
} // namespace Drov
