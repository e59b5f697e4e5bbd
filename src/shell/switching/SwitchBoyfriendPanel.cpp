#include "shell/switching/SwitchBoyfriendPanel.h"

#include "common/Him.h"
#include "net/PlayerDataManager.h"
#include "shell/screens/Deal.h"

using namespace Qt::StringLiterals;

namespace Drov {
void SwitchBoyfriendPanel::OnEnable()
{
    // At the end of the app a template may still come to light once.
    if (auto *player = PlayerDataManager::Instance()) player->IsOnIllBoy.Changed.Add(this, [this](bool) { emit changed(); });
    emit changed();
}

QVariantList SwitchBoyfriendPanel::Boyfriends() const
{
    const auto *player = PlayerDataManager::Instance();
    if (!player || !player->IsUnlockMultiBoyfriend()) return {};
    QVariantList faces;
    for (const auto &boyfriend : player->Boyfriends) {
        const Him &him = Him::Of(boyfriend.mst_boyfriend_id);
        if (!him) continue;
        const bool yami = player->IllBoyModels.value(him.Id).IsInEffectModeOn();
        faces << QVariantMap{{u"id"_s, him.Id},
                             {u"name"_s, him.Name()},
                             {u"icon"_s, him.Icon(yami)},
                             {u"on"_s, him.Id == PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId},
                             {u"yami"_s, yami}};
    }
    return faces;
}

// The host is called also after a failure: the server may have switched all the same, and it shows whom the session names.
void SwitchBoyfriendPanel::switchBoyfriend(int boyfriendId)
{
    if (PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId == boyfriendId) return;
    Deal::Begin([self = Ref(this), boyfriendId]() -> Task {
        co_await PlayerDataManager::Instance()->ChangeActiveBoyfriend(boyfriendId);
        if (self) emit self->changed();
        if (self) emit self->switched();
    });
}
} // namespace Drov

#include "moc_SwitchBoyfriendPanel.cpp"
