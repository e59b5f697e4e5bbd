/*
 * Wraps the device's sign-in and passes its result on as a plain yes or no with a code. Init has
 * to run before a login, since it chooses the client id that the login sends.
 */
#include "settings/linking/GoogleOAuthManager.h"

#include "common/GlobalVariables.h"
#include "engine/services/Device.h"
#include "net/VersionManager.h"

namespace Drov {
void GoogleOAuthManager::Init()
{
    if (std::exchange(apiInited, true)) return;
    using namespace GlobalVariables;
    const QString &branch = VersionManager::CurrentVersions.branch;
    if (branch == ProductionBranchName || branch == MasterBranchName)
        clientId = MasterGoggleOAuthWebId;
    else if (QStringList{QABranchName, DevelopmentBranchName, StagingBranchName, SandboxBranchName, FeatureBranchName}.contains(branch))
        clientId = DevGoggleOAuthWebId;
    else
        clientId = SandboxGoggleOAuthWebId;
}

void GoogleOAuthManager::LoginForServerAuthCode(StatusAction action)
{
    Device::Get().SignIn->SignIn(clientId, Scopes, [action](Outcome outcome, const QString &code) {
        // Done without a code counts as not signed in, because the server would have nothing to
        // ask with.
        const bool signedIn = outcome == Outcome::Done && !code.isEmpty();
        action(signedIn, signedIn ? code : QStringLiteral(""));
    });
}

void GoogleOAuthManager::Logout() { Device::Get().SignIn->SignOut(); }
} // namespace Drov
