#include "debug/petcamera/PetCameraDebugManager.h"

#include "debug/DebugScenes.h"
#include "shell/screens/ScreenManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
static const QString KastRoom = u"kast_BG"_s, KastMotion = u"kast_motion_all_debug"_s, PellorRoom = u"pellor_BG"_s,
                     PellorMotion = u"pellor_motion_all_debug"_s, CatMotion = u"cat_motion_all"_s,
                     ChinchillaMotion = u"chinchilla_motion"_s;

QStringList PetCameraDebugManager::Scenes() { return DebugScenes::Loaded(); }
void PetCameraDebugManager::OnBeforeUnload() { DebugScenes::UnloadAll(); }

void PetCameraDebugManager::Change(const QStringList &unload, const QStringList &load)
{
    for (const QString &name : unload) DebugScenes::Unload(name);
    for (const QString &name : load) DebugScenes::Add(name);
}

void PetCameraDebugManager::Show(bool oru, bool pellor, bool close)
{
    oruSceneBTN = oru;
    pellorSceneBTN = pellor;
    closeDebugBTN = close;
    emit changed();
}

void PetCameraDebugManager::ShowDebugPanel()
{
    debugPanel = true;
    oruSceneBTN = petCameraPanel = false;
    emit changed();
}

void PetCameraDebugManager::CloseDebugPanel()
{
    debugPanel = false;
    petCameraPanel = true;
    emit changed();
}

// Motions begin anew, a room that is there stays.
void PetCameraDebugManager::ShowOruScenes()
{
    Change({PellorRoom, PellorMotion, CatMotion, ChinchillaMotion, KastMotion}, {KastRoom, KastMotion});
    Show(false, true, true);
}

void PetCameraDebugManager::ShowPellorScenes()
{
    Change({KastRoom, KastMotion, CatMotion, PellorMotion}, {PellorRoom, PellorMotion});
    Show(true, false, false);
}

void PetCameraDebugManager::ShowCatScenes()
{
    Change({KastMotion, PellorRoom, PellorMotion, ChinchillaMotion, CatMotion}, {KastRoom, CatMotion});
    Show(true, true, false);
}

void PetCameraDebugManager::ShowAmorelScene(int boyfriend)
{
    ScreenManager::Instance()->AddLoadingIndicator(Enums::LoadingScreenType::FullScreen); // the motions end it
    if (boyfriend == 2)
        Change({KastRoom, KastMotion, CatMotion}, {PellorRoom, PellorMotion});
    else
        Change({PellorRoom, PellorMotion, CatMotion}, {KastRoom, KastMotion});
    CloseDebugPanel();
}
} // namespace Drov

#include "moc_PetCameraDebugManager.cpp"
