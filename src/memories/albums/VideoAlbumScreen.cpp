#include "memories/albums/VideoAlbumScreen.h"

#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/MemoryRules.h"
#include "memories/TwoMemoryScreenMain.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "shell/assets/AASManager.h"
#include "shell/dialogs/Ask.h"

using namespace Qt::StringLiterals;

namespace Drov {
QVariantMap VideoAlbumScreen::Texts()
{
    return {{u"title"_s, QString(TextHolder::TitleText)}, {u"blank"_s, QString(TextHolder::BlankText)}};
}

TaskOf<bool> VideoAlbumScreen::Load(int)
{
    const int him = PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;
    for (const auto &[row, isUnlocked, isNew] : MemoryRules::Videos(MasterDataDeserializer::Instance(), him, Memories()))
        videoModels.push_back({row->id, row->file_name, row->title, isUnlocked, isNew, row->memory_no});
    std::ranges::stable_sort(videoModels, {}, &VideoAlbumModel::priority);
    QList<RowModel::Row> rows;
    for (const auto &model : videoModels)
        rows << RowModel::Row{QString::number(model.mstId),
                              {{u"id"_s, model.mstId},
                               {u"title"_s, model.description},
                               {u"unlocked"_s, model.isUnlock},
                               {u"fresh"_s, model.isNew},
                               {u"nth"_s, rows.size()}}};
    messageList.Assign(rows);
    hushesMusic = true;
    co_return true;
}

void VideoAlbumScreen::Play(int id)
{
    const auto model = std::ranges::find(videoModels, id, &VideoAlbumModel::mstId);
    if (model == videoModels.end() || !model->isUnlock || showing.Running() || playMoviePanel->Active()) return;
    showing = Start([this, film = *model] { return Show(film); });
}

Task VideoAlbumScreen::Show(VideoAlbumModel model)
{
    TextAsset film;
    if (auto *assets = AtlasManagement::AASManager::Instance())
        film = co_await assets->LoadAssetCoroutine<TextAsset>(u"MVPhoneCalls"_s, model.assetName + u"_h.mvq.bytes"_s);
    if (!film) {
        ShowMessage(Screen(), TextHolder::BrokenText);
        co_return;
    }
    playMoviePanel->SetActive(true);
    playMoviePanel->PlayMovie(film.Bytes(), [this] { playMoviePanel->SetActive(false); }, true, PlayerDataManager::VoiceVolQmw());
    const auto shown = std::ranges::find(videoModels, model.mstId, &VideoAlbumModel::mstId);
    if (shown == videoModels.end() || !std::exchange(shown->isNew, false)) co_return;
    messageList.Update(QString::number(model.mstId), {{u"fresh"_s, false}});
    Api::ApiManager::Instance()->Start([id = model.mstId] { return ReportSeen(id); });
}

Task VideoAlbumScreen::ReportSeen(int id)
{
    Api::Endpoint<Api::MemoriesWatchVideoRequest> call;
    call.Request.mst_memory_video_message_id = id;
    co_await call.Connect();
}

bool VideoAlbumScreen::GoBack()
{
    if (!playMoviePanel->Active()) return false;
    playMoviePanel->StopMovie();
    return true;
}
} // namespace Drov

#include "moc_VideoAlbumScreen.cpp"
