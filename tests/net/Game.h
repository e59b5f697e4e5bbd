/*
 * Base fixture for tests that need a running game: it starts a server in a temporary folder, opens
 * the stores, builds the managers and takes all down again. SetUp leads to Open, and Play then
 * runs the chain from version check through login and master data to the player's state. Call and
 * Called make single requests as a screen would, while Fault and Asked steer and question the
 * server. The managers report problems to popups, where a test can read or hold them.
 */
#pragma once
// The managers as the app starts them, against the local server; the messages are written down instead of shown.
#include "common/GlobalVariables.h"
#include "common/Hers.h"
#include "engine/services/Device.h"
#include "engine/storage/ProtectedStore.h"
#include "net/APIConnectionSwitcher.h"
#include "net/Endpoints.h"
#include "net/ErrorManager.h"
#include "net/MasterDataManager.h"
#include "net/PlayerDataManager.h"
#include "net/SaveRecord.h"
#include "net/TimeManager.h"
#include "net/VersionManager.h"
#include "sandbox/LocalServer.h"
#include "support/Harness.h"

#include <QDir>
#include <QDirIterator>
#include <QTemporaryDir>

using namespace Qt::StringLiterals;
using namespace Drov;

// An ordinary noon, whatever day it is outside.
inline const QString FirstDay = u"clock 2026-12-10T12:00+09:00"_s;

class Popups : public ErrorDialogs {
public:
    QStringList Log;         // "message: …", "update", "title"
    bool CloseAtOnce = true; // in the next frame
    // What to call when a message closes, in the order in which the messages were shown. A test
    // that turns CloseAtOnce off has to call Close itself.
    std::vector<std::function<void()>> Open;
    std::function<void()> AtTitle; // what ends there

    void ShowMessage(const QString &text, std::function<void()> closed) override { Add(u"message: "_s + text, std::move(closed)); }
    void ShowNetworkMessage(const QString &text, std::function<void()> closed) override { Add(u"network: "_s + text, std::move(closed)); }
    void ShowUpdatePrompt(const QString &, std::function<void(bool)> closed) override
    {
        Add(u"update"_s, [closed] { closed(true); });
    }
    void MakeWay() override {}
    void ReturnToTitle(std::function<void()> cleaned) override
    {
        Log << u"title"_s;
        // The title is logged at once, but the cleaning follows from the frame loop, AtTitle
        // first. Titles() can therefore already have risen while cleaned has not yet run.
        FrameLoop::Get().Post([this, cleaned] {
            if (AtTitle) AtTitle();
            if (cleaned) cleaned();
        });
    }
    void Close(size_t which = 0)
    {
        // The callback is taken out of the list before it runs, because it may show another
        // message and so change Open. The index must be that of an open message.
        const auto closed = Open[which];
        Open.erase(Open.begin() + int(which));
        if (closed) closed();
    }
    int Titles() const { return int(Log.count(u"title"_s)); }

private:
    void Add(const QString &what, std::function<void()> closed)
    {
        Log << what;
        Open.push_back(std::move(closed));
        // Each posted Close takes the front entry, so two messages shown in the same frame are
        // closed in the order in which they came.
        if (CloseAtOnce) FrameLoop::Get().Post([this] { Close(); });
    }
};

class Game : public Harness {
public:
    // Declared before the server, so it is destroyed after it, and the server never outlives the
    // folder that holds its files.
    QTemporaryDir folder;
    Sandbox::LocalServer server;
    Popups popups;
    Api::ApiManager *api = nullptr;
    ErrorManager *errors = nullptr;
    APIConnectionSwitcher *switcher = nullptr;
    VersionManager *versions = nullptr;
    PlayerDataManager *player = nullptr;
    MasterDataManager *master = nullptr;
    QStringList steps; // how far the chain came

    QString Data() const { return folder.filePath(u"game/data"_s); }

    void SetUp() override
    {
        ASSERT_TRUE(server.Start({.Folder = folder.filePath(u"server"_s), .Passed = Harness::Passed}));
        ASSERT_TRUE(server.Command(FirstDay) && server.Command(u"seed 7"_s)); // he leaves much to chance, the tests nothing
        GlobalVariables::SetServerUrl(server.Url());
        Device::Get().DataFolder = Data();
        Open();
    }
    void TearDown() override { Close(); }

    void Open()
    {
        // Both stores are opened before any manager is built, and Close shuts them after the last
        // manager is gone.
        ASSERT_TRUE(SaveStore::Get().Open(Data()));
        ASSERT_TRUE(ProtectedStore::Get().Open(Data() + u"/protected"_s, ProtectedStore::Place::File));
        api = new Api::ApiManager;
        errors = new ErrorManager;
        errors->Dialogs = &popups;
        switcher = new APIConnectionSwitcher;
        versions = new VersionManager;
        versions->appVersionFile = "Android: 1.2.3\niOS: 1.2.0\n";
        versions->buildInfoFile = "Sandbox:7:20261224T0000\n";
        player = new PlayerDataManager;
        master = new MasterDataManager;
        // A blank common is in place while versions and player are initialized. The default one
        // follows because it is given the current versions, and api comes last.
        ApiCommon::GenerateBlankCommon();
        versions->Init();
        player->Init();
        ApiCommon::GenerateDefaultCommon(VersionManager::CurrentVersions);
        api->Init();
    }
    void Close()
    {
        // The player's data is flushed while the stores are still open. The managers then go in
        // the exact reverse of the order in which Open built them, and a frame runs before the
        // stores close.
        player->Flush();
        for (Manager *manager : std::initializer_list<Manager *>{master, player, versions, switcher, errors, api}) manager->Destroy();
        Frame();
        SaveStore::Get().Close();
        ProtectedStore::Get().Close();
    }
    // Server and folder stay as they are, so the new managers find what the old ones saved.
    void Restart()
    {
        Close();
        Open();
    }

    // What a tap on the title starts. True when it came to its end.
    bool Play()
    {
        steps.clear();
        // Counted beforehand, so that only a return to the title during this run ends the wait,
        // not one from before.
        const int titles = popups.Titles();
        VersionManager::OnVersionDataFinishedDL.Add(player, [this] {
            steps << u"versions"_s;
            versions->CallUpdateVersionInitialize();
            player->SessionCreateOrLogin();
        });
        player->OnUserCreateFinished.Add(player, [this](bool ok) { steps << (ok ? u"created"_s : u"not created"_s); });
        player->OnLoginFinished.Add(player, [this](bool) {
            steps << u"login"_s;
            master->Init();
        });
        master->OnMasterDataLoaded.Add(player, [this](bool fresh) {
            // Tells a first start, which downloads the master data, from one that finds it on the
            // phone.
            steps << (fresh ? u"downloaded"_s : u"cached"_s);
            player->Start([this]() -> Task { steps << (co_await player->UMLoadAndCacheCoroutine() ? u"state"_s : u"no state"_s); });
        });
        versions->CheckVersion();
        // The chain ends with a state, with none, or at the title. Only "state" as the last step
        // counts as success.
        StepUntil([&] { return steps.endsWith(u"state"_s) || steps.endsWith(u"no state"_s) || popups.Titles() > titles; }, 60);
        return steps.endsWith(u"state"_s);
    }
    // A call from a screen. True when it returned, whatever its outcome.
    template<class R> bool Call(Api::Endpoint<R> &call)
    {
        bool returned = false;
        player->Start([&]() -> Task {
            co_await call.Connect();
            returned = true;
        });
        return StepUntil([&] { return returned; }, 60);
    }
    template<class R> Api::Endpoint<R> Called()
    {
        Api::Endpoint<R> call;
        // A call that does not return in time is noted as a failure but handed back all the same.
        // Whether it succeeded is for the caller to check with Ok().
        EXPECT_TRUE(Call(call));
        return call;
    }
    void Fault(const QString &what)
    {
        QString answer;
        ASSERT_TRUE(server.Command(u"fault "_s + what, &answer)) << answer.toStdString();
    }
    // The requests add up over a test, so the expected number is the total so far and not that of
    // the last step.
    int Asked(const char *path) { return int(server.Requests(QString::fromLatin1(path)).size()); }
};
