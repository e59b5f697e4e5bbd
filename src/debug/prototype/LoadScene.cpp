/*
 * Switches debug scenes by name and keeps one note in SettingData that the motions were seen.
 * LoadUserProfileScene writes that note, and InfoPanelManager reads it at its next start to decide
 * whether its panel shows. BannerController works apart from both and loads its pictures in a
 * task.
 */
#include "debug/prototype/LoadScene.h"

#include "debug/DebugScenes.h"
#include "debug/prototype/SettingData.h"
#include "engine/core/FrameLoop.h"
#include "engine/net/Http.h"

using namespace Qt::StringLiterals;

namespace Drov {
static const QString MotionDone = u"MotionDone"_s;

// A scene that is loaded takes the place of all others; one that is added does not.
static void Switch(const QString &load, const QString &add = {})
{
    // Must come first: it would also remove a scene added before it.
    DebugScenes::UnloadAll();
    DebugScenes::Add(load);
    if (!add.isEmpty()) DebugScenes::Add(add);
}

void LoadScene::LoadUserProfileScene()
{
    SettingData::SetText(MotionDone, u"Done"_s);
    Switch(u"MainScene"_s);
}

void LoadScene::LoadScenes() { Switch(u"kast_BG"_s, u"kast_motion_all"_s); }
void LoadScene::DarkHeya() { Switch(u"kast_LowLightTest"_s, u"kast_motion_all_new"_s); }

void LoadScene::LoadPetCameraScenesSet()
{
    // Goes past Switch on purpose of adding: nothing is unloaded, so the three join whatever is
    // there.
    for (const QString &name : {u"kast_BG"_s, u"kast_motion_all"_s, u"PetCamera"_s}) DebugScenes::Add(name);
}

void LoadScene::LoadYourAsyncScene() { DebugScenes::Add(u"MeshCombineTest"_s); }

void InfoPanelManager::OnStart()
{
    if (InfoOBJ) InfoOBJ->setVisible(SettingData::Text(MotionDone).isEmpty());
}

void InfoPanelManager::SetOff()
{
    if (InfoOBJ) InfoOBJ->setVisible(false);
}

void BannerController::OnStart()
{
    Start([this]() -> Task {
        for (const QString &url : std::as_const(urlLlist)) {
            // With URI left empty all three entries are blank, and no request is sent.
            if (url.isEmpty()) continue;
            const auto call = HttpCall::Send({.Url = url, .StallLimit = 10});
            // One picture at a time: the next request is sent only when this one is over. A failed
            // or undecodable one is skipped and the rest still follow.
            co_await Until([call] { return call->IsDone(); });
            const QImage picture = call->State() == HttpCall::Done ? QImage::fromData(call->Body()) : QImage();
            if (picture.isNull()) continue;
            pictures << picture;
            emit changed();
        }
    });
}
} // namespace Drov

#include "moc_LoadScene.cpp"
