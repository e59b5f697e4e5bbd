// What she can do with her pictures. One thing at a time, and each tells her how it went.
#include "common/GlobalVariables.h"
#include "engine/net/Background.h"
#include "engine/storage/SaveStore.h"
#include "net/Endpoint.h"
#include "photos/album/AlbumFiles.h"
#include "photos/album/AlbumProgressDialog.h"
#include "photos/album/AlbumScreenMain.h"
#include "photos/album/AppGalleryManager.h"
#include "records/endpoints/Home.h"
#include "records/endpoints/Photos.h"
#include "shell/dialogs/Ask.h"
#include "shell/pictures/PhoneAlbum.h"
#include "shell/pictures/SavePngFilesFromAssetBundle.h"
#include "shell/screens/ScreenManager.h"

#include <QScopeGuard>

using namespace Qt::StringLiterals;

namespace Drov {
using TextHolder = AlbumScreenMain::TextHolder;

// Only 1 is ever written here, so it is a mark that a save has failed before, not a count.
static const QString AlbumPhotoAccessDeniedCountKey = u"AlbumPhotoAccessDeniedCount"_s;

bool AppGalleryManager::Begin(Task (AppGalleryManager::*task)())
{
    // running covers the time in which a task is still asking her, when IsBusy may be false. Once
    // it works, IsBusy also holds back the keys.
    if (running.Running() || IsBusy()) return false;
    running = Start([=, this] { return (this->*task)(); });
    return true;
}

void AppGalleryManager::ShowSaveDialogue() { Begin(&AppGalleryManager::SaveSelected); }
void AppGalleryManager::ShowDeleteDialogue() { Begin(&AppGalleryManager::DeleteSelected); }
// With |= a refused second press does not wipe the mark of a share that is still under way.
void AppGalleryManager::ShowSnsShareDialog() { snsShareScreenBeingLoaded |= Begin(&AppGalleryManager::ShareSelected); }
void AppGalleryManager::WholeToMain() { Begin(&AppGalleryManager::SetHome); }

void AppGalleryManager::onPressedSetHome()
{
    // This also makes sure that exactly one is chosen, so first() has something to give.
    if (!CanSetHome()) return;
    wholeImageName = AlbumList::FullName(albumList.GetSelectFileNameList().first());
    WholeToMain();
}

Task AppGalleryManager::ShowProgress(QString text)
{
    auto option = NewOption<AlbumProgressDialog::AlbumProgressDialogIDisplayOptionBase>(Screen());
    option->MessageText = text;
    // The first three at most; fewer if she chose fewer.
    for (const QString &name : albumList.GetSelectFileNameList().mid(0, 3)) option->Pictures << albumList.Source(name);
    // Shared, because the dialog holds the callback and may call it when this task is no longer
    // there.
    const auto finished = std::make_shared<bool>(false);
    option->OnFinish = [finished] { *finished = true; };
    const Ref<UIBase> dialog(
        ScreenManager::Instance()->CreateDialogFromPrefabObj(AlbumProgressDialog::Template, option, Screen()->CommonDialogParent));
    // A dialog that is destroyed without finishing ends the wait too, or the caller would hang
    // with saving_bool set.
    co_await Until([=] { return *finished || !dialog; });
}

// ---- into the phone's own album

TaskOf<int> AppGalleryManager::SaveToDevice(QList<QByteArray> pictures)
{
    auto *screens = ScreenManager::Instance();
    screens->AddLoadingIndicator(Enums::LoadingScreenType::Icon); // a phone may take its time
    // Runs on each way out, also when the task is dropped in the middle, so the icon does not stay
    // on the screen.
    const auto answered = qScopeGuard([screens = Ref(screens)] {
        if (screens) screens->DestroyLoadingScreensByType(Enums::LoadingScreenType::Icon);
    });
    co_return co_await PhoneAlbum::Save(std::move(pictures), u"tavimore-image-%1.png"_s);
}

Task AppGalleryManager::SaveSelected()
{
    // A copy, since the list may change during the waits below.
    const QStringList names = albumList.GetSelectFileNameList();
    if (names.isEmpty()) {
        co_await Tell(Screen(), TextHolder::NoSelectedImagesText);
        co_return;
    }
    if (!co_await Ask(Screen(), QString(TextHolder::SaveComfirmText).replace(u"<count>"_s, QString::number(names.size())))) co_return;

    // From here the back key, presses on pictures and CloseSelectMode do nothing. Each way out
    // below has to clear it again.
    saving_bool = true;
    const auto pictures = std::make_shared<QList<QByteArray>>();
    // The id is read as the lambda is made, on this thread. The result is shared, so the job has
    // somewhere to write even if this task ends before it.
    co_await InBackground([=, him = GlobalVariables::SelectedBoyfriendId()] { *pictures = AlbumFiles::Load(him, names); });
    qint64 bytes = 0;
    for (const QByteArray &picture : *pictures) bytes += picture.size();
    // Room is asked for all pictures together, before the first one is handed over.
    if (pictures->isEmpty() || !PhoneAlbum::HasRoom(bytes)) {
        saving_bool = false;
        co_await Tell(Screen(), pictures->isEmpty() ? TextHolder::GoneText : TextHolder::SaveErrorText);
        co_return;
    }
    const auto notSaved = [all = names.size()](qsizetype count) {
        return QString(TextHolder::SomeNotSavedText).replace(u"{0}"_s, QString::number(all)).replace(u"{1}"_s, QString::number(count));
    };
    // With five chosen, four loaded and one refused by the phone, gone is 1, failed is 1, and the
    // remark speaks of 2 out of 5.
    const qsizetype gone = names.size() - pictures->size(); // their files are
    if (const int failed = co_await SaveToDevice(*pictures)) {
        saving_bool = false;
        const bool again = SaveStore::Get().Load<int>(AlbumPhotoAccessDeniedCountKey) > 0;
        SaveStore::Get().Save(AlbumPhotoAccessDeniedCountKey, 1);
        const QString text = again ? TextHolder::AlbumPhotoAccessSecondText : TextHolder::AlbumPhotoAccessText;
        // The remark comes only when some got through; if the phone took none, the text alone says
        // enough.
        co_await Tell(Screen(), {.Text = text, .Remark = failed < pictures->size() ? notSaved(gone + failed) : QString()});
        co_return;
    }
    co_await ShowProgress(TextHolder::SaveProgressText);
    Api::Endpoint<Api::PictureSaveRequest> call;
    co_await call.Connect();
    // They are in the phone, whatever the server says.
    co_await Tell(Screen(), {.Text = TextHolder::SaveDoneText, .Remark = gone ? notSaved(gone) : QString()});
    // Must come before CloseSelectMode, which does nothing while this is set.
    saving_bool = false;
    CloseSelectMode();
}

// ---- out of the book

Task AppGalleryManager::DeleteSelected()
{
    const QStringList names = albumList.GetSelectFileNameList();
    if (names.isEmpty()) co_return;
    // homeImage is the name of a full picture, so the thumbnails' names are turned into those
    // first.
    const bool home = std::ranges::any_of(names, [this](const QString &name) { return AlbumList::FullName(name) == homeImage; });
    const QString question = home ? TextHolder::DeleteIncludeHomeBackgroundConfirmText : TextHolder::DeleteConfirmText;
    if (!co_await Ask(Screen(), {.Text = QString(question).replace(u"{0}"_s, QString::number(names.size())), .Deletes = true})) co_return;

    saving_bool = true;
    const auto left = std::make_shared<int>(0);
    co_await InBackground([=, him = GlobalVariables::SelectedBoyfriendId()] { *left = AlbumFiles::Delete(him, names); });
    co_await ShowProgress(TextHolder::DeleteProgressText);
    // After ShowProgress, which takes its pictures from the choice, and before the new list, so
    // that no chosen name outlives its row.
    albumList.ClearSelectFileList();
    co_await ListPictures();
    co_await Tell(Screen(),
                  *left ? QString(TextHolder::NotDeletedText).replace(u"{0}"_s, QString::number(*left)) : TextHolder::DeleteDoneText);
    saving_bool = false;
    CloseSelectMode();
}

// ---- onto the wall at home

Task AppGalleryManager::SetHome()
{
    // saving_bool stays false in this task, so she can open another picture while the question is
    // up. The copy keeps to the one she meant.
    const QString name = wholeImageName;
    const auto whole = std::make_shared<bool>(false);
    co_await InBackground(
        [=, path = GlobalVariables::savedImagesEachBoyfriendPath() + name] { *whole = SavePngFilesFromAssetBundle::CanBeSeen(path); });
    if (!*whole) {
        co_await Tell(Screen(), TextHolder::GoneText);
        co_return;
    }
    if (!co_await Ask(Screen(), TextHolder::SetImageToHomeScreenText)) co_return;
    // ShowAlbum reads the same key when the album opens. If nothing could be stored, homeImage
    // stays as it was.
    if (!SaveStore::Get().Save(GlobalVariables::HomeImageNameBoyIdVarnKey(), name)) {
        co_await Tell(Screen(), TextHolder::SaveErrorText);
        co_return;
    }
    homeImage = name;
    emit changed();
    // canSetHome depends on homeImage too, but listens to this signal.
    emit selectionChanged();
    Api::Endpoint<Api::HomeSetupRequest> call;
    co_await call.Connect();
    // The wallpaper is already stored and shown by now. Without a good answer only the last
    // message and the end of choosing are left out.
    if (!call.Ok()) co_return;
    co_await Tell(Screen(), TextHolder::SetImageToHomeOverScreenText);
    CloseSelectMode();
}

// ---- to her friends

Task AppGalleryManager::ShareSelected()
{
    const QStringList names = albumList.GetSelectFileNameList();
    auto option = NewOption<SnsShareDisplayOption>(Screen());
    // The job fills the option, and this task looks at it again only after the job has ended.
    // Pictures that cannot be read are skipped.
    co_await InBackground([=, folder = GlobalVariables::savedImagesEachBoyfriendPath()] {
        for (const QString &name : names)
            if (const QImage picture = LoadPNG(folder + AlbumList::FullName(name)); !picture.isNull()) option->Pictures << picture;
    });
    if (option->Pictures.isEmpty()) {
        // Both ways out clear this, or IsBusy would hold her in the album.
        snsShareScreenBeingLoaded = false;
        co_await Tell(Screen(), TextHolder::GoneText);
        co_return;
    }
    // The share may complete after the album has gone, so the callback asks first.
    const Ref self(this);
    option->OnShareCompleted = [self] {
        if (self) self->CloseSelectMode();
    };
    co_await ScreenManager::Instance()->ShowScreenAndWait(ScreenAddress::SnsShareScreen, option); // or she has closed it already
    snsShareScreenBeingLoaded = false;
}
} // namespace Drov
