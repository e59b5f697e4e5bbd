/*
 * Lists the voice messages of the selected boyfriend by tab and plays the unlocked ones. Load
 * gathers the models and the sheets they need, ShowTab turns the models of one type into rows, and
 * Play hands a row's cue to the base class. A message loses its new mark only once its voice has
 * really started, and only then is the server told.
 */
#include "memories/albums/MessageAlbumScreen.h"

#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/MemoryRules.h"
#include "memories/TwoMemoryScreenMain.h"
#include "net/PlayerDataManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
TaskOf<bool> MessageAlbumScreen::Load(int)
{
    QStringList sheets;
    const int him = PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;
    for (const auto &entry : MemoryRules::Voices(MasterDataDeserializer::Instance(), him, Memories())) {
        const auto &row = *entry.row;
        messageModels.push_back(
            {row.id, row.cuesheet_name, row.file_name, row.title, AlbumRules::Tab(row), entry.isUnlocked, entry.isNew, row.memory_no});
        // Locked messages are listed but cannot be played, so their sheets are not loaded. Several
        // messages may add the same sheet; LoadVoices drops the repeats.
        if (entry.isUnlocked) sheets << row.cuesheet_name;
    }
    std::ranges::stable_sort(messageModels, {}, &MessageAlbumModel::priority);
    ShowTab(int(MessageAlbumType::Voice));
    hushesMusic = true;
    co_await LoadVoices(sheets);
    co_return true;
}

void MessageAlbumScreen::ShowTab(int type)
{
    // The row that speaks may not be in the new tab, where nothing could show or stop it.
    StopPlayingVoice();
    tab = MessageAlbumType(type);
    QList<RowModel::Row> rows;
    for (const auto &model : messageModels)
        if (model.type == tab) rows << RowOf(model, rows.size());
    messageList.Assign(rows);
    emit changed();
}

void MessageAlbumScreen::Play(int id)
{
    const auto model = std::ranges::find(messageModels, id, &MessageAlbumModel::mstId);
    if (model == messageModels.end() || !model->isUnlock) return;
    // The order matters: isNew is cleared only if PlayVoice returns true. A line that fails to
    // start, or a tap that merely stops the current one, leaves the mark as it is.
    if (!PlayVoice(id, model->cueSheet, model->cueName) || !std::exchange(model->isNew, false)) return;
    messageList.Update(QString::number(id), {{u"fresh"_s, false}});
    Report(&Api::MemoriesWatchVoiceRequest::mst_memory_voice_message_id, id);
}
} // namespace Drov

#include "moc_MessageAlbumScreen.cpp"
