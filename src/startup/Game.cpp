#include "startup/Game.h"

#include "engine/core/AppEvents.h"
#include "engine/core/Templates.h"
#include "engine/robot/Robot.h"
#include "engine/services/Device.h"
#include "net/APIConnectionSwitcher.h"
#include "net/ErrorManager.h"
#include "net/MasterDataManager.h"
#include "net/PlayerDataManager.h"
#include "net/VersionManager.h"
#include "shell/ads/SDKManager.h"
#include "shell/assets/AASManager.h"
#include "shell/assets/AtlasManager.h"
#include "shell/dialogs/SharedDialogs.h"
#include "shell/errors/ErrorPopups.h"
#include "shell/location/LocationManager.h"
#include "shell/music/ScreenBGMPlayer.h"
#include "shell/notifications/NotificationManager.h"
#include "shell/reports/AppsFlyerManager.h"
#include "shell/reports/BackTraceLogger.h"
#include "shell/screens/Deal.h"
#include "shell/screens/Doors.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundManager.h"
#include "shell/transitions/Transitions.h"
#include "startup/InitScreen.h"

#include <QQmlEngine>

using namespace Qt::StringLiterals;

namespace Drov {
// In the order in which they are made; they end in the opposite one.
struct Game::Parts {
    Parts(QQuickWindow &window, QQmlEngine &engine)
        : templates(&engine), canvas(*GameCanvas::Open(window, templates)), screens(canvas, templates)
    {
    }

    Templates templates;
    GameCanvas &canvas;
    ErrorManager errors;
    Api::ApiManager api;
    APIConnectionSwitcher addresses;
    VersionManager versions;
    PlayerDataManager player;
    MasterDataManager masterData;
    ScreenManager screens;
    ErrorPopups popups;
    AtlasManagement::AASManager assets;
    AtlasManagement::AtlasManager atlases;
    HttpAssetDownloadManager movies;
    SoundManager sounds;
    ScreenBGMPlayer music;
    NotificationManager notifications;
    Transitions transitions;
    Deal deals;
    SDKManager films;
    AppsFlyerManager attribution;
    BackTraceLogger crashes;
    LocationManager location;
    InitScreen start;
};

Game::Game(QQuickWindow &window, QQmlEngine &engine) : parts(std::make_unique<Parts>(window, engine))
{
    auto &p = *parts;
    Device::Get().Text = &TextsInTemplates::get;
    Content::Get().Open(Device::Get().DataFolder + u"/content"_s);
    p.assets.SceneTemplates = &p.templates;
    p.assets.SceneParent = p.canvas.Screens();
    p.errors.Dialogs = &p.popups;
    p.screens.SystemErrorPopupBeingShown = [&p] { return p.errors.SystemErrorPopupBeingShown; };
    p.screens.IsOnIllBoy = [&p] { return p.player.IsOnIllBoy.Get(); };
    PlugInDialogs();
    p.api.CallBeforeConnect = [&p] { p.screens.BeforeConnect(); };
    p.api.CallAfterConnect = [&p] { p.screens.AfterConnect(); };
    p.assets.OnAssetDownloadError.Add(&p.errors, [&p] { p.errors.ShowErrorPopup(ErrorManager::ErrorPopupType::ConnectionTimedOut); });

    p.versions.LoadResourceVersionFile = [&p](std::function<void(std::optional<QByteArray>)> loaded) {
        p.versions.Start([&p, loaded]() -> Task {
            const TextAsset file = co_await p.assets.LoadAssetCoroutine<TextAsset>(u"VersionFiles"_s, u"ResourceVersion.txt"_s);
            loaded(file ? std::optional(file.Bytes()) : std::nullopt);
        });
    };

    p.start.OnEnteredHome.Add(&p.location, [&p] { p.location.StartLocationPingTask(); });
    p.transitions.OnReturnToTitle.Add(&p.location, [&p] { p.location.StopLocationUpdate(); });

    p.start.OnProgress.Add(&p.crashes, [&p](const char *step) { p.crashes.LogProgress(step); });
    p.start.OnTitleFirstShown.Add(&p.attribution, [&p] { p.attribution.Init(); });
    p.player.OnLoginFinished.Add(&p.attribution, [&p](bool) { p.attribution.SendLoginEvent(); });
    p.player.OnTutorialStepReported.Add(
        &p.attribution, [&p](const QString &name, Enums::TutorialStep step) { p.attribution.SendTutorialEvents(name, int(step), true); });
    p.templates.Create(u"TouchEffectCreator"_s, p.canvas.Ripples());
    Robot::OpenPage = [](const QString &name) {
        const QString field = ScreenAddress::FieldValue(name), address = field.isEmpty() ? name : field;
        return Doors::IsOpen(address) && Doors::Go(address, NewOption());
    };

    AppEvents::Get().Paused.Add(&p.player, [&p] { p.player.Flush(); });
    AppEvents::Get().Quitting.Add(&p.player, [&p] { p.player.Flush(); });
}

Game::~Game() = default;

void Game::Begin()
{
    parts->crashes.Init();
    parts->start.Begin();
}
} // namespace Drov
