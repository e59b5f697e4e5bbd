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

    // `updateOk` gets whether the addresses are known, once, before the task ends. The player has been told of a failure.
    Task UpdateConnectionUrl(std::function<void(bool)> updateOk, Api::ApiManager::ResponseStatus *status = nullptr);
    // Empty for a branch that has no server of its own.
    static QString BootstrapAddress(const QString &branch);

private:
    bool connectionUrlLoaded = false;
};
} // namespace Drov
