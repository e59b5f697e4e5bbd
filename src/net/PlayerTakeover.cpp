// An account that comes over from another phone. From the moment its code has arrived, this device belongs wholly to one
// account or wholly to the other, wherever it is interrupted.
#include "common/GlobalVariables.h"
#include "common/Hers.h"
#include "engine/storage/ProtectedStore.h"
#include "engine/storage/SaveStore.h"
#include "net/ApiManager.h"
#include "net/PlayerDataManager.h"

namespace Drov {
bool PlayerDataManager::SessionTakeOver(const QString &userCode)
{
    session.Stop(); // a user that is still being made must not come after her
    renewing = titleAfterLogin = false;
    return !userCode.isEmpty() && ProtectedStore::Get().Save(ArrivingUserCodeSaveKey, userCode.toUtf8()) && FinishTakeover();
}

// Also at each start: the last one may have been ended in the middle.
bool PlayerDataManager::FinishTakeover()
{
    auto &secrets = ProtectedStore::Get();
    const QString code = QString::fromUtf8(secrets.Load(ArrivingUserCodeSaveKey));
    if (code.isEmpty()) return false;
    // Whom she is with has to be asked for before the code counts: the first choice would overwrite what she has.
    if (!ForgetPlayer(true)) {
        secrets.Delete(ArrivingUserCodeSaveKey);
        return false;
    }
    SessionSetUserCode(code, -1, true);
    return true;
}

bool PlayerDataManager::ForgetPlayer(bool nextHasBoyfriend)
{
    auto &store = SaveStore::Get();
    const bool forgotten = store.Together([&] {
        if (nextHasBoyfriend)
            store.Save(GlobalVariables::LoadUserInfoAfterLoginSaveKey, true);
        else
            store.Delete(GlobalVariables::LoadUserInfoAfterLoginSaveKey);
        store.DeleteFile(Hers::File);
        // Her pictures stay until home knows who has come: it may be herself, back from another phone.
        if (!store.Load<bool>(GlobalVariables::ReplaceDefaultAlbumImageSaveKey))
            store.Save(GlobalVariables::AlbumOwnerSaveKey, CurrentSessionInfo.titleScreenId);
        return store.Save(GlobalVariables::ReplaceDefaultAlbumImageSaveKey, true);
    });
    if (!forgotten && nextHasBoyfriend) return false;
    NewManagerInstance = {};
    OnUserRejected();
    ProtectedStore::Get().Delete(QStringLiteral("SavedPushNotificationSettings")); // this phone's address was told for the old account only
    ResetPasswordForDeviceChanges();
    CurrentSessionInfo = {}; // the stored one stays until the next user's replaces it
    ++Api::ApiManager::Instance()->Account;
    ClearPlayerState();
    return forgotten;
}
} // namespace Drov
