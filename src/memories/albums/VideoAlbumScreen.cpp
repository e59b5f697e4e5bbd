#include "memories/albums/VideoAlbumScreen.h"

#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/MemoryRules.h"
#include "memories/TwoMemoryScreenMain.h"
#include "net/PlayerDataManager.h"
#include "shell/assets/AASManager.h"
#include "shell/dialogs/Ask.h"

using namespace Qt::StringLiterals;

namespace Drov {
TaskOf<bool> VideoAlbumScreen::Load(int)
{
    const int him = PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;
    for (const auto &[row, isUnlocked, isNew] : MemoryRules::Videos(MasterDataDeserializer::Instance(), him, Memories()))
        videoModels.push_back({row->id, row->file_name, row->title, isUnlocked, isNew, row->memory_no});
    std::ranges::stable_sort(videoModels, {}, &VideoAlbumModel::priority);
    QList<RowModel::Row> rows;
    for (const auto &model : videoModels) rows << RowOf(model, rows.size());
    messageList.Assign(rows);
    hushesMusic = true;
    co_return true;
}

void VideoAlbumScreen::Play(int id)
{
    const auto model = std::ranges::find(videoModels, id, &VideoAlbumModel::mstId);
    if (model == videoModels.end() || !model->isUnlock || showing.Running() || playMoviePanel->Active()) return;
    showing = Start([this, &film = *model] { return Show(film); });
}

Task VideoAlbumScreen::Show(VideoAlbumModel &model)
{
    const auto film = co_await AtlasManagement::AASManager::Instance()->LoadAssetCoroutine<TextAsset>(u"MVPhoneCalls"_s,
                                                                                                      model.assetName + u"_h.mvq.bytes"_s);
    if (!film) {
        ShowMessage(Screen(), TextHolder::BrokenText);
        co_return;
    }
    playMoviePanel->SetActive(true);
    playMoviePanel->PlayMovie(film.Bytes(), [this] { playMoviePanel->SetActive(false); }, true, PlayerDataManager::VoiceVolQmw());
    if (!std::exchange(model.isNew, false)) co_return;
    messageList.Update(QString::number(model.mstId), {{u"fresh"_s, false}});
    Report(&Api::MemoriesWatchVideoRequest::mst_memory_video_message_id, model.mstId);
}

bool VideoAlbumScreen::GoBack()
{
    if (!playMoviePanel->Active()) return false;
    playMoviePanel->StopMovie();
    return true;
}
} // namespace Drov

#include "moc_VideoAlbumScreen.cpp"
