/*
 * Keeps the state of what lies over the room: the menu, the food list, the preview of one food,
 * and the two flags of a screenshot in progress. The interface learns of every change through one
 * signal, changed(). Food travels from the server's answer into foods, from there by index into
 * preview, and from preview into the request that feeds the pet. Feeding and shooting go on in
 * tasks that may outlast this object, so they hold a Ref to it and test that after waiting.
 */
#include "petcamera/screen/PetCameraManager.h"

#include "common/GlobalVariables.h"
#include "common/Him.h"
#include "engine/core/FrameLoop.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/ItemRules.h"
#include "net/Endpoint.h"
#include "petcamera/screen/PetCameraScreenMain.h"
#include "petcamera/screen/PetCameraTexts.h"
#include "petcamera/screen/PresentSummaryType1Dialog.h"
#include "records/endpoints/PetCamera.h"
#include "shell/pictures/Screenshots.h"
#include "shell/screens/Deal.h"
#include "shell/screens/ScreenManager.h"
#include "shell/sound/SoundUtil.h"

using namespace Qt::StringLiterals;

namespace Drov {
using namespace PetCameraTexts;

void PetCameraManager::ToggleMenu()
{
    if (menuOn) return CloseBottomPanel();
    menuOn = true;
    emit changed();
}

void PetCameraManager::CloseBottomPanel()
{
    menuOn = foodMenu2 = false;
    preview.clear();
    emit changed();
}

bool PetCameraManager::GoBack()
{
    // The layers are tested from the top down and one call closes one of them. With preview, food
    // list and menu all open, three calls return true and only the fourth returns false, which
    // lets the screen itself go back.
    if (!preview.isEmpty())
        ClosePetFoodPreview();
    else if (foodMenu2)
        HideFoodPanel();
    else if (menuOn)
        CloseBottomPanel();
    else
        return false;
    return true;
}

// ---- food

void PetCameraManager::ShowPetfoodList()
{
    if (listing.Running()) return;
    menuOn = true;
    // While this handle is running, further taps are ignored, and IsFeeding() and MayFeed() are
    // already true although the list is not there yet.
    listing = Start([this] { return IShowPetfoodList(); });
    emit changed();
}

Task PetCameraManager::IShowPetfoodList()
{
    Api::Endpoint<Api::PetFoodListRequest> call;
    co_await call.Connect();
    // On failure the food panel stays as it was and the earlier foods are kept; only the menu has
    // been opened.
    if (!call.Ok()) co_return;
    const auto &data = *call.Response.data;
    foods.clear();
    for (const auto &owned : Him::Selected().HasChinchilla ? data.cc_food : data.cat_food) {
        const auto *item = MasterDataDeserializer::Instance().mst_items.Find(owned.mst_item_id);
        // Food without a master data entry, or with none left, is not offered. The list can end up
        // empty and the panel still opens; MayFeed() then turns false.
        if (!item || owned.number < 1) continue;
        foods << QVariantMap{{u"id"_s, item->id},
                             {u"name"_s, item->item_name},
                             {u"image"_s, u"2DStoreMerchandiseIcons/"_s + ItemRules::OwnIcon(item->id)},
                             {u"isFavourite"_s, item->param2 == 1},
                             {u"reaction"_s, u"2DPetImages/"_s + ItemRules::PetReaction(GlobalVariables::SelectedBoyfriendId(), *item)},
                             {u"quantity"_s, owned.number}};
    }
    preview.clear();
    foodMenu2 = true;
    emit changed();
}

void PetCameraManager::showPetFoodPreview(int index)
{
    // An index out of range yields an empty map, which is the same as no preview.
    preview = foods.value(index).toMap();
    emit changed();
}

void PetCameraManager::ClosePetFoodPreview()
{
    preview.clear();
    emit changed();
}

void PetCameraManager::HideFoodPanel()
{
    foodMenu2 = false;
    preview.clear();
    emit changed();
}

// It is eaten once the server says so; refused, it is still there and she can choose again.
void PetCameraManager::SendPetFood()
{
    // A copy is needed, because HideFoodPanel() clears preview before the name and reaction are
    // read for the dialog.
    const QVariantMap food = preview;
    if (food.isEmpty()) return;
    Deal::Begin([self = Ref(this), food]() -> Task {
        Api::Endpoint<Api::PetFoodUseRequest> call;
        call.Request.mst_item_id = food[u"id"_s].toInt();
        co_await call.Connect();
        auto *screen = PetCameraScreenMain::Instance();
        if (!call.Ok() || !self || !screen) co_return;
        self->HideFoodPanel();
        SoundUtil::PlaySe(SoundUtil::SeType::Present);
        const bool isFavourite = food[u"isFavourite"_s].toBool();
        auto option = NewOption<PresentSummaryType1Dialog::CommonDialogUIDisplayOptionBase>(screen);
        option->TargetSprite = food[u"reaction"_s].toString();
        option->ItemText = QString(PetCameraPetFoodDialogText).replace(u"<food>"_s, food[u"name"_s].toString());
        option->MoodText = isFavourite ? PetCameraPetModeSecondText : PetCameraPetModeFirstText;
        option->VeryHappy = isFavourite;
        ScreenManager::Instance()->CreateDialogFromPrefabObj(u"PresentSummaryType1Dialog"_s, option, screen->CommonDialogParent);
    });
}

// ---- the shutter

void PetCameraManager::takeScreenshot()
{
    auto *screen = PetCameraScreenMain::Instance();
    if (saving || !screen) return;
    // Both flags rise together but fall apart: shooting ends once the picture is taken, so the
    // interface returns, while saving blocks another shot until the file has been dealt with.
    saving = shooting = true;
    emit changed();
    // The picture is kept although she leaves at once.
    ScreenManager::Instance()->Start([self = Ref(this), room = Ref(RoomPlayer::Instance())]() -> Task {
        QImage picture;
        // The interface gets two frames to react to shooting and disappear before the room is
        // captured.
        co_await NextFrame();
        co_await NextFrame();
        if (room) co_await room->TakePicture(picture);
        if (self) {
            self->shooting = false;
            emit self->changed();
            emit self->taken();
        }
        if (!picture.isNull()) co_await Screenshots::Save(picture, Screenshots::Kind::PetCameraShot);
        if (self) {
            self->saving = false;
            emit self->changed();
        }
        Api::Endpoint<Api::PetCameraShootRequest> call;
        call.Quiet = true;
        co_await call.Connect();
    });
}

void PetCameraManager::GoToAlbum()
{
    if (auto *screen = PetCameraScreenMain::Instance()) screen->GoToAlbumScreen();
}
} // namespace Drov

#include "moc_PetCameraManager.cpp"
