/*
 * Fetches the story tables, keeps the server's whole answer packed in a file, and unpacks it from
 * there in Load.
 */
#include "net/StoryMaster.h"

#include "engine/storage/SaveStore.h"
#include "net/Endpoint.h"

namespace Drov::StoryMaster {
static constexpr int Everything = 1000000000; // the date from which on the server sends all rows

TaskOf<bool> ConnectToStoryMaster()
{
    auto &store = SaveStore::Get();
    Api::Endpoint<Api::MasterStoryRequest> call;
    call.Request.story_updated_at = Everything;
    // Quiet only if an earlier copy can serve instead.
    call.Quiet = store.HasFile(StoryMasterSave);
    co_await call.Connect();
    if (!call.Ok()) co_return false;
    const auto &master = call.Response.data->master;
    // An answer without both tables does not replace the kept file. The version is saved after the
    // file, so it does not name tables that failed to be stored.
    if (master && !master->mst_main_stories.IsNull() && !master->mst_sub_stories.IsNull() &&
        store.SaveFile(StoryMasterSave, ToPack(call.Response)))
        store.Save(StoryMasterVersionSave, master->story_updated_at);
    co_return true;
}

Api::MasterStoryResponseDataMaster Load()
{
    Api::MasterStoryResponse kept;
    const QByteArray bytes = SaveStore::Get().LoadFile(StoryMasterSave);
    if (bytes.isEmpty() || !FromPack(bytes, kept) || !kept.data || !kept.data->master) return {};
    return std::move(*kept.data->master);
}
} // namespace Drov::StoryMaster
