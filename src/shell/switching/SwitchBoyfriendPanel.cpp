/*
 * Lists the boyfriends she can switch between and passes a tap on to Switching. The list is built
 * afresh from PlayerDataManager at each read, so whatever alters it must be followed by changed().
 * That happens when the panel is enabled, when the mood changes and after a switch.
 */
#include "shell/switching/SwitchBoyfriendPanel.h"

#include "common/Him.h"
#include "net/PlayerDataManager.h"
#include "shell/screens/ScreenManager.h"
#include "shell/switching/Switching.h"

using namespace Qt::StringLiterals;

namespace Drov {
void SwitchBoyfriendPanel::OnEnable()
{
    // At the end of the app a template may still come to light once.
    if (auto *player = PlayerDataManager::Instance()) player->IsOnIllBoy.Changed.Add(this, [this](bool) { emit changed(); });
    // The selection may have changed while the panel was disabled, so the list is read again.
    emit changed();
}

QVariantList SwitchBoyfriendPanel::Boyfriends() const
{
    const auto *player = PlayerDataManager::Instance();
    if (!player || !player->IsUnlockMultiBoyfriend()) return {};
    QVariantList faces;
    for (const auto &boyfriend : player->Boyfriends) {
        const Him &him = Him::Of(boyfriend.mst_boyfriend_id);
        // An id that Him does not know gets no face.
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

void SwitchBoyfriendPanel::switchBoyfriend(int boyfriendId)
{
    // A tap on the one already selected starts nothing, so neither signal follows.
    if (PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId == boyfriendId) return;
    Switching::To(boyfriendId, [self = Ref(this)] {
        if (self) emit self->changed();
        // Asked again, because a handler of changed() may have removed the panel.
        if (self)
            emit self->switched();
        else // nobody is left to show himself again
            ScreenManager::Instance()->DestroyLoadingScreensByType(Enums::LoadingScreenType::FullScreen);
    });
}
} // namespace Drov

#include "moc_SwitchBoyfriendPanel.cpp"
