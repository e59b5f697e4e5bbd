/*
 * Fills a tabbed list with the stills of the selected boyfriend and opens one at a time, with its
 * voice line if it has one. Load builds and sorts pictureModels once; ShowTab then derives the
 * visible rows from them, and View changes both the model and its row when a new still is first
 * seen. The open still is held in viewing, which is empty when none is open. Music plays on here,
 * since hushesMusic stays false.
 */
#include "memories/albums/MemoryPictureScreen.h"

#include "common/GlobalVariables.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/MemoryRules.h"
#include "memories/TwoMemoryScreenMain.h"
#include "net/PlayerDataManager.h"

using namespace Qt::StringLiterals;

namespace Drov {
TaskOf<bool> MemoryPictureScreen::Load(int)
{
    const int him = PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;
    for (const auto &[row, isUnlocked, isNew] : MemoryRules::Stills(MasterDataDeserializer::Instance(), him, Memories()))
        pictureModels.push_back({row->id, row->icon_file_name, row->still_file_name, row->voice_file_name, row->title,
                                 AlbumRules::Tab(*row), AlbumRules::Look(*row), isUnlocked, isNew, row->order});
    // Stable, so stills of equal priority keep the order in which MemoryRules gave them.
    std::ranges::stable_sort(pictureModels, {}, &MemoryPictureModel::priority);
    ShowTab(int(MemoryPictureType::Main));
    // The rows are already assigned by now, so they need not wait for the voices. View plays from
    // this same sheet.
    co_await LoadVoices({GlobalVariables::CurrentBoyCueSheet()});
    co_return true;
}

void MemoryPictureScreen::ShowTab(int type)
{
    tab = MemoryPictureType(type);
    QList<RowModel::Row> rows;
    for (const auto &model : pictureModels) {
        if (model.type != tab) continue;
        // The size before the append is the row's place within its tab, from 0. A locked still
        // keeps its title and frame but gets an empty picture and icon.
        rows << RowOf(model, rows.size());
        rows.back().Data.insert({{u"picture"_s, model.isUnlock ? u"2DMemoryPictureThumbnails/"_s + model.thumbnailName : QString()},
                                 {u"frame"_s, model.look.frame},
                                 {u"icon"_s, model.isUnlock ? model.look.icon : QString()},
                                 {u"voiced"_s, !model.cueName.isEmpty()}});
    }
    pictureList.Assign(rows);
    emit changed();
}

void MemoryPictureScreen::View(int id)
{
    const auto model = std::ranges::find(pictureModels, id, &MemoryPictureModel::mstId);
    // An open still must be closed before another can be viewed, so a second tap neither replaces
    // it nor starts its voice.
    if (model == pictureModels.end() || !model->isUnlock || !viewing.isEmpty()) return;
    viewing = u"2DStillImages/"_s + model->stillName;
    emit changed();
    if (!model->cueName.isEmpty()) PlayVoice(id, GlobalVariables::CurrentBoyCueSheet(), model->cueName);
    // Only the first view goes further. The model loses its mark too, or ShowTab would bring it
    // back when it rebuilds the rows.
    if (!std::exchange(model->isNew, false)) return;
    pictureList.Update(QString::number(id), {{u"fresh"_s, false}});
    Report(&Api::MemoriesWatchStillRequest::mst_memory_still_id, id);
}

void MemoryPictureScreen::CloseStill()
{
    StopPlayingVoice();
    viewing.clear();
    emit changed();
}

bool MemoryPictureScreen::GoBack()
{
    // True tells the caller that the step back was used up by closing the still.
    const bool isOpen = !viewing.isEmpty();
    if (isOpen) CloseStill();
    return isOpen;
}

void MemoryPictureScreen::OnDisable()
{
    AlbumPanel::OnDisable();
    CloseStill();
}
} // namespace Drov

#include "moc_MemoryPictureScreen.cpp"
