/*
 * Keeps the list of his pictures and decides which one lies over the camera.
 * CreateCombineImagePanel fills the rows, and taps as well as BringHim go through
 * CreateImageFrameCallBack, which tests a row before Lay puts its picture down. The tutorial calls
 * Lay directly, past those tests. Only Lay changes frameImage.
 */
#include "photos/camera/CombineImageManager.h"

#include "common/GlobalVariables.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/RoomRules.h"
#include "photos/camera/ARCameraScreen.h"
#include "shell/assets/SpriteLoader.h"
#include "shell/dialogs/Ask.h"

using namespace Qt::StringLiterals;

namespace Drov {
void CombineImageManager::CreateCombineImagePanel(const std::vector<int> &unlockedIds)
{
    QList<RowModel::Row> rows;
    // Locked ones get a row too, so that they can be seen and answer a tap. The row's key is the
    // id as text, which is what IndexOf is asked for later.
    for (const auto *material : RoomRules::ArMaterials(MasterDataDeserializer::Instance(), GlobalVariables::SelectedBoyfriendId()))
        rows << RowModel::Row{QString::number(material->id),
                              {{u"id"_s, material->id},
                               {u"thumbnail"_s, SpriteLoader::GetARMaterialThumbnailSprite(*material).Id()},
                               {u"unlocked"_s, std::ranges::find(unlockedIds, material->id) != unlockedIds.end()}}};
    materials.Assign(rows);
}

void CombineImageManager::CreateImageFrameCallBack(int id)
{
    auto *screen = ARCameraScreen::Instance();
    const auto *material = MasterDataDeserializer::Instance().mst_ar_materials.First(&Mst_ar_materials::id, id);
    const int row = materials.IndexOf(QString::number(id));
    if (row < 0 || !material) return;
    if (!materials.Rows()[row].Data[u"unlocked"_s].toBool()) {
        ShowMessage(screen, {.Text = ARCameraScreen::TextHolder::LockedText, .Figure = u"box"_s});
        return;
    }
    const QString picture = SpriteLoader::GetARMaterialSprite(*material).Id();
    if (picture.isEmpty()) { // whoever lies there stays
        // The choice is cleared but frameImage is not, and placed is not emitted, so he keeps the
        // place she gave him.
        selectImageId = 0;
        emit changed();
        ShowMessage(screen, ARCameraScreen::TextHolder::NoPictureText);
        return;
    }
    // Compared by picture and not by id, so a tap also takes away the one the tutorial has laid,
    // whose id is 0.
    if (frameImage == picture)
        Lay(0, {});
    else
        Lay(id, picture);
}

void CombineImageManager::TutorialCreateImagePanel(bool on)
{
    const auto &all = MasterDataDeserializer::Instance().mst_ar_materials;
    const auto *material = all.First(&Mst_ar_materials::image_name, RoomRules::ArTutorialPicture(MasterDataDeserializer::Instance(),
                                                                                                 GlobalVariables::SelectedBoyfriendId()));
    // With id 0 no row counts as chosen and lastChosen stays as it was. Off, or without a matching
    // material, the empty picture clears the place.
    Lay(0, on && material ? SpriteLoader::GetARMaterialSprite(*material).Id() : QString());
}

void CombineImageManager::BringHim()
{
    int first = 0;
    for (const auto &row : materials.Rows()) {
        const int id = row.Data[u"id"_s].toInt();
        // The first unlocked one is taken unless the last chosen comes later. With 3 locked, 5 and
        // 8 unlocked and 8 chosen last, first becomes 5 and then 8; with nothing chosen yet it
        // stays 5.
        if (row.Data[u"unlocked"_s].toBool() && (!first || id == lastChosen)) first = id;
    }
    // Only onto an empty place: the callback would take away a picture that already lies there.
    if (first && frameImage.isEmpty()) CreateImageFrameCallBack(first);
}

void CombineImageManager::Lay(int id, const QString &picture)
{
    selectImageId = id;
    // Taking him away passes 0 and must not wipe the memory. It is static, so it outlasts this
    // item and the next visit can find it.
    if (id) lastChosen = id;
    frameImage = picture;
    emit changed();
    emit placed();
}
} // namespace Drov

#include "moc_CombineImageManager.cpp"
