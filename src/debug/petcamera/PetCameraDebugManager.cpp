/*
 * Swaps rooms and motions through DebugScenes and keeps the page's panels and buttons in step. The
 * methods for a scene call Load first and then Show or CloseDebugPanel. That order matters: Load
 * enters the new names at once, though the scenes arrive later, and the signal that follows makes
 * the page read the list again.
 */
#include "debug/petcamera/PetCameraDebugManager.h"

#include "debug/DebugScenes.h"
#include "petcamera/room/RoomPlayer.h"
#include "petcamera/room/TimelineTimeController.h"
#include "shell/screens/ScreenManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
static const QString KastRoom = u"kast_BG"_s, KastMotion = u"kast_motion_all_debug"_s, PellorRoom = u"pellor_BG"_s,
                     PellorMotion = u"pellor_motion_all_debug"_s, CatMotion = u"cat_motion_all"_s;

QStringList PetCameraDebugManager::Scenes() { return DebugScenes::Loaded(); }
// The scenes are held in a list outside this page and would stay after it otherwise.
void PetCameraDebugManager::OnBeforeUnload() { DebugScenes::UnloadAll(); }

void PetCameraDebugManager::ChangeSpeed(float value)
{
    // Does nothing without a motion in the room; the value is not kept for one that comes later.
    if (const auto *player = RoomPlayer::Instance(); player && player->moving) player->moving->camera.swipeSpeed = value;
}

// Motions begin anew, a room that is there stays.
void PetCameraDebugManager::Load(const QString &room, const QString &motion)
{
    // Loaded hands out a list of its own, so Unload may take names away during the loop.
    for (const QString &name : DebugScenes::Loaded())
        if (name != room) DebugScenes::Unload(name);
    DebugScenes::Add(room);
    DebugScenes::Add(motion);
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

void PetCameraDebugManager::ShowOruScenes()
{
    Load(KastRoom, KastMotion);
    Show(false, true, true);
}

void PetCameraDebugManager::ShowPellorScenes()
{
    Load(PellorRoom, PellorMotion);
    Show(true, false, false);
}

void PetCameraDebugManager::ShowCatScenes()
{
    Load(KastRoom, CatMotion);
    Show(true, true, false);
}

void PetCameraDebugManager::ShowAmorelScene(int boyfriend)
{
    ScreenManager::Instance()->AddLoadingIndicator(Enums::LoadingScreenType::FullScreen); // the motions end it
    // Only 2 leads to the pellor room; any other number gets the kast room.
    boyfriend == 2 ? Load(PellorRoom, PellorMotion) : Load(KastRoom, KastMotion);
    CloseDebugPanel();
}
} // namespace Drov

#include "moc_PetCameraDebugManager.cpp"
