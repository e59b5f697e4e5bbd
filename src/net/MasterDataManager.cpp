#include "net/MasterDataManager.h"

#include "common/GlobalVariables.h"
#include "engine/net/Background.h"
#include "engine/services/Answer.h"
#include "net/Endpoint.h"
#include "net/ErrorManager.h"
#include "net/SaveRecord.h"
#include "net/VersionManager.h"
#include "records/endpoints/Session.h"

namespace Drov {
// A document up to this size is decoded at once, a larger one beside the frames.
static constexpr int LargeDocument = 1'000'000;

void MasterDataManager::Init()
{
    load.Stop();
    const bool forced = forceLoadMasterData && GlobalVariables::ShowDebugTools;
    auto &store = SaveStore::Get();
    const qint64 size = forced || IsUpdateRequired() ? 0 : store.FileSize(MasterSaveFile);
    const bool large = size >= LargeDocument;
    if (size > 0 && !large && PublishSaved(MasterDataDeserializer::Decode(store.LoadFile(MasterSaveFile)))) return;
    load = Start([this, large]() -> Task {
        if (!large || !co_await LoadLarge()) co_await UpdateMasterDataFromApi();
    });
}

TaskOf<bool> MasterDataManager::LoadLarge()
{
    struct Loaded {
        QByteArray bytes;
        Document document;
        bool read = false;
    };
    const auto loaded = std::make_shared<Loaded>();
    SaveStore::Get().Later(
        [loaded](SaveStore &store) {
            loaded->bytes = store.LoadFile(MasterSaveFile);
            return true;
        },
        [loaded](bool) { loaded->read = true; });
    co_await Until([loaded] { return loaded->read; });
    co_await InBackground([loaded] { loaded->document = MasterDataDeserializer::Decode(loaded->bytes); });
    co_return PublishSaved(loaded->document);
}

bool MasterDataManager::PublishSaved(const Document &document)
{
    // One of another version was left behind by a write that failed.
    if (!document || document->data->version != VersionManager::CurrentVersions.masterDataVersion) return false;
    MasterDataDeserializer::Publish(document);
    OnMasterDataLoaded(false);
    return true;
}

bool MasterDataManager::IsUpdateRequired() const
{
    const QString &own = VersionManager::CurrentVersions.masterDataVersion, &server = VersionManager::VersionFromServer.masterDataVersion;
    return own.isNull() || server.isNull() || own != server;
}

Task MasterDataManager::UpdateMasterDataFromApi()
{
    auto *errors = ErrorManager::Instance();
    Api::Endpoint<Api::MasterListRequest> call;
    co_await call.Connect();
    if (!call.Ok()) {
        errors->EndStartup(call.ResponseStatus);
        co_return;
    }

    struct Loaded {
        QByteArray bytes;
        Document document;
    };
    const auto loaded = std::make_shared<Loaded>();
    co_await InBackground([loaded, json = std::exchange(call.ResponseStatus.ResponseStringData, {})] {
        if (JsonToPack(json, loaded->bytes)) loaded->document = MasterDataDeserializer::Decode(loaded->bytes);
    });
    if (!loaded->document) {
        errors->ShowErrorPopup(ErrorManager::ErrorPopupType::ConnectionTimedOut);
        co_return;
    }
    MasterDataDeserializer::Publish(loaded->document);

    // The file and its version are kept together or not at all; without them the next start downloads again.
    auto &versions = VersionManager::CurrentVersions;
    versions.masterDataVersion = loaded->document->data->version;
    ApiCommon::GenerateDefaultCommon(versions);
    const auto keep = [bytes = loaded->bytes, record = ToPack(versions)](SaveStore &store) {
        return store.SaveFile(MasterSaveFile, bytes) && store.Save(VersionManager::VersionClassSaveFile, record);
    };
    const auto [written] = co_await AnswerOf<bool>([&](auto done) { SaveStore::Get().Later(keep, done); });
    if (!written) qWarning("The master data could not be kept on the device");
    OnMasterDataLoaded(true);
}
} // namespace Drov

#include "moc_MasterDataManager.cpp"
