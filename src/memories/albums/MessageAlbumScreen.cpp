#include "memories/albums/MessageAlbumScreen.h"

#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/MemoryRules.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
QVariantMap MessageAlbumScreen::Texts()
{
    using T = TextHolder;
    return {{u"title"_s, QString(T::TitleText)}, {u"tabs"_s, QStringList{T::TitleText, T::GiftText}}, {u"blank"_s, QString(T::BlankText)}};
}

TaskOf<bool> MessageAlbumScreen::Load(int)
{
    QStringList sheets;
    const int him = PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;
    for (const auto &entry : MemoryRules::Voices(MasterDataDeserializer::Instance(), him, Memories())) {
        const auto &row = *entry.row;
        messageModels.push_back(
            {row.id, row.cuesheet_name, row.file_name, row.title, AlbumRules::Tab(row), entry.isUnlocked, entry.isNew, row.memory_no});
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
    StopPlayingVoice();
    tab = MessageAlbumType(type);
    QList<RowModel::Row> rows;
    for (const auto &model : messageModels)
        if (model.type == tab)
            rows << RowModel::Row{QString::number(model.mstId),
                                  {{u"id"_s, model.mstId},
                                   {u"title"_s, model.description},
                                   {u"unlocked"_s, model.isUnlock},
                                   {u"fresh"_s, model.isNew},
                                   {u"nth"_s, rows.size()}}};
    messageList.Assign(rows);
    emit changed();
}

void MessageAlbumScreen::Play(int id)
{
    const auto model = std::ranges::find(messageModels, id, &MessageAlbumModel::mstId);
    if (model == messageModels.end() || !model->isUnlock) return;
    const int before = playingVoice;
    StopPlayingVoice();
    if (before == id || !voice.Play(model->cueSheet, model->cueName)) return;
    playingVoice = id;
    emit changed();
    if (!std::exchange(model->isNew, false)) return;
    messageList.Update(QString::number(id), {{u"fresh"_s, false}});
    Api::ApiManager::Instance()->Start([id] { return ReportPlayed(id); });
}

// It goes on when she leaves the album at once: the tape must not be new again there.
Task MessageAlbumScreen::ReportPlayed(int id)
{
    Api::Endpoint<Api::MemoriesWatchVoiceRequest> call;
    call.Request.mst_memory_voice_message_id = id;
    co_await call.Connect();
}

void MessageAlbumScreen::StopPlayingVoice()
{
    voice.Stop();
    OnVoiceEnd();
}

void MessageAlbumScreen::OnVoiceEnd()
{
    if (std::exchange(playingVoice, 0)) emit changed();
}

void MessageAlbumScreen::OnDisable()
{
    AlbumPanel::OnDisable();
    OnVoiceEnd();
}
} // namespace Drov

#include "moc_MessageAlbumScreen.cpp"
