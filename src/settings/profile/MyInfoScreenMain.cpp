#include "settings/profile/MyInfoScreenMain.h"

#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "common/Him.h"
#include "engine/services/Device.h"
#include "engine/storage/SaveStore.h"
#include "net/Endpoint.h"
#include "net/PlayerDataManager.h"
#include "records/endpoints/Account.h"
#include "settings/profile/MyInfoSetProfileImage.h"
#include "shell/assets/AtlasManager.h"
#include "shell/dialogs/Ask.h"
#include "shell/screens/Doors.h"
#include "shell/sound/SoundUtil.h"
#include "shell/status/HerPicture.h"

#include <QQuickWindow>

using namespace Qt::StringLiterals;

namespace Drov {
Task MyInfoScreenMain::OnConnect(DisplayOption option)
{
    if (option) openedFrom = option->CalledFromScreenType;
    co_await AtlasManagement::AtlasManager::Instance()->LoadGroups({u"2DDefaultUserIcons"_s});

    Api::Endpoint<Api::UserInfoRequest> call;
    co_await call.Connect();
    if (call.Ok())
        for (const auto &answer : call.Response.data->ums)
            dictionaryUMs[answer.mst_um_id] = PlayerDataManager::Instance()->UMAnswer(answer.mst_um_id);
    const int lastName = Him::Selected().LastNameUm;
    userNameText = GetUMs(lastName) + u' ' + GetUMs(lastName + 1);
    myInfoList.Init(dictionaryUMs);
    emit connected();

    co_await ScreenBase::OnConnect(option);
}

void MyInfoScreenMain::OnShow()
{
    auto *screens = ScreenManager::Instance();
    screens->DestroyLoadingScreensByType(Enums::LoadingScreenType::FullScreen);
    screens->ShowLoadingScreenIfNoneWhenConnects = true;
    Start([] { return HerPicture::Load(); });
}

void MyInfoScreenMain::ShowAgain()
{
    auto again = NewOption();
    again->CalledFromScreenType = openedFrom;
    Doors::Go(ScreenAddress::MyInfoScreenAddress, again);
}

void MyInfoScreenMain::EndEdit()
{
    QQuickItem *field = window() ? window()->activeFocusItem() : nullptr;
    if (field && isAncestorOf(field)) field->setFocus(false);
}

void MyInfoScreenMain::OnAndroidBackButtonPressed()
{
    SoundUtil::PlaySe(SoundUtil::SeType::Select);
    PressBackButton();
}

// What she has just typed is kept before she goes.
void MyInfoScreenMain::PressBackButton()
{
    EndEdit();
    Start([this]() -> Task {
        if (saving) co_await Until([this] { return !saving; });
        Doors::Go(ScreenAddress::MainScreenAddress, NewOption<HomeDisplayOption>(this));
    });
}

void MyInfoScreenMain::ChangeMyFotoBtn()
{
    // It is coming up already: what she chooses there must still arrive.
    if (Device::Get().Gallery->Busy()) return;
    photo.Stop(); // a question that the device never answered
    photo = Start([this]() -> Task {
        const auto [outcome] =
            co_await AnswerOf<Outcome>([](auto done) { Device::Get().Permissions->Ask(Permission::Photos, std::move(done)); });
        if (outcome == Outcome::Done) {
            co_await PickImage();
            co_return;
        }
        auto &store = SaveStore::Get();
        const bool again = store.Load<int>(PhotoAccessDeniedCountKey) != 0;
        if (!again) store.Save(PhotoAccessDeniedCountKey, 1);
        ShowMessage(this, again ? TextHolder::MyInfoAccessDeniedSecondTimeText : TextHolder::MyInfoPhotoAccessText);
    });
}

Task MyInfoScreenMain::PickImage()
{
    const auto [picture, status] = co_await AnswerOf<QImage, Enums::ImagePickerStatus>([](auto done) { Etc::PickImage(std::move(done)); });
    if (status == Enums::ImagePickerStatus::CannotAccess) ShowMessage(this, TextHolder::MyInfoAccessDeniedSecondTimeText);
    if (status == Enums::ImagePickerStatus::Error) ShowMessage(this, TextHolder::BrokenPictureText);
    if (status != Enums::ImagePickerStatus::Ok || MyInfoSetProfileImage::Instance()) co_return;
    auto option = NewOption<MyInfoSetProfileImage::CropOption>(this);
    option->Picture = picture;
    ScreenManager::Instance()->CreateDialogFromPrefabObj(MyInfoSetProfileImage::Template, option, CommonDialogParent);
}
} // namespace Drov

#include "moc_MyInfoScreenMain.cpp"
