#pragma once
// Brings the master tables into memory: from the device if they are current, else from the server.
#include "engine/core/Event.h"
#include "engine/core/Objects.h"
#include "masterdata/MasterDataDeserializer.h"

namespace Drov {
class MasterDataManager : public Manager, public Instanced<MasterDataManager> {
    Q_OBJECT
public:
    MasterDataManager() : Instanced(this) {}

    static inline const QString MasterSaveFile = QStringLiteral("MasterData");
    // The tables can be read; true when they were just downloaded. A failed load leads back to the title by itself.
    Event<bool> OnMasterDataLoaded;
    bool forceLoadMasterData = false; // with the debug tools on: never from the device

    void Init();
    bool IsUpdateRequired() const;
    Task UpdateMasterDataFromApi();

private:
    using Document = std::shared_ptr<const MasterDataDeserializer::AllMasterData>;
    bool PublishSaved(const Document &document);
    TaskOf<bool> LoadLarge(); // whether it has been published

    TaskHandle load;
};
} // namespace Drov
