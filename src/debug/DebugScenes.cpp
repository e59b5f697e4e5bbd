#include "debug/DebugScenes.h"

#include "common/GlobalVariables.h"
#include "engine/core/Templates.h"
#include "petcamera/room/RoomPlayer.h"
#include "shell/assets/AASManager.h"
#include "shell/screens/ScreenManager.h"

#include <QMap>

using namespace Qt::StringLiterals;

namespace Drov {
static QMap<QString, Ref<GameItem>> scenes; // none: still on its way

// The two rooms are scenes of the game, and all motions are played by the same one. A place that never came to be shows its name.
static QString TemplateOf(const QString &name)
{
    if (name.contains(u"motion"_s)) return u"TimelineTimeController"_s;
    if (name == u"kast_LowLightTest"_s) return u"kast_BG"_s;
    return ScreenManager::Instance()->AllTemplates().Has(name) ? name : u"DebugScene"_s;
}

void DebugScenes::Add(const QString &name)
{
    if (scenes.contains(name)) return;
    scenes[name] = {};
    auto *assets = AtlasManagement::AASManager::Instance();
    assets->Start([assets, name]() -> Task {
        if (auto *player = RoomPlayer::Instance(); player && name.contains(u"motion"_s))
            player->_scene_amorel_num = name.startsWith(u"pellor"_s) ? GlobalVariables::IbeBfId : GlobalVariables::OruBfId;
        const Ref<GameItem> scene = co_await assets->LoadScene(TemplateOf(name));
        if (!scenes.contains(name) || scenes[name])
            assets->UnloadScene(scene);
        else if (scene) {
            scene->setProperty("title", name);
            scenes[name] = scene;
            if (auto *player = RoomPlayer::Instance()) player->Start([player, scene] { return player->Take(scene); });
        }
    });
}

void DebugScenes::Unload(const QString &name)
{
    if (const auto scene = scenes.take(name)) scene->Destroy();
}

void DebugScenes::UnloadAll()
{
    for (const QString &name : Loaded()) Unload(name);
}

QStringList DebugScenes::Loaded() { return scenes.keys(); }
} // namespace Drov
