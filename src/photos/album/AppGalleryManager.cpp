// The album itself: its pages, one picture in her hand, and choosing. What is done with the chosen ones: AppGalleryActions.cpp
#include "photos/album/AppGalleryManager.h"

#include "common/GlobalVariables.h"
#include "engine/net/Background.h"
#include "engine/storage/SaveStore.h"
#include "photos/album/AlbumFiles.h"
#include "photos/album/AlbumScreenMain.h"
#include "shell/sound/SoundUtil.h"

namespace Drov {
AppGalleryManager::AppGalleryManager(QQuickItem *parent) : GameItem(parent), Instanced(this)
{
    // canSetHome depends on the choice, so its signal follows the list's.
    connect(&albumList, &AlbumList::selectedChanged, this, &AppGalleryManager::selectionChanged);
}

AlbumScreenMain *AppGalleryManager::Screen() const { return AlbumScreenMain::Instance(); }

Task AppGalleryManager::ShowAlbum()
{
    homeImage = SaveStore::Get().Load<QString>(GlobalVariables::HomeImageNameBoyIdVarnKey());
    co_await ListPictures();
    // Mending comes after the first listing, so she need not wait for it. The pictures are listed
    // again only if a thumbnail came back.
    order = Start([this]() -> Task {
        const auto mended = std::make_shared<int>(0);
        co_await InBackground([mended, him = GlobalVariables::SelectedBoyfriendId()] { *mended = AlbumFiles::Mend(him); });
        if (*mended) co_await ListPictures();
    });
}

Task AppGalleryManager::ListPictures()
{
    // The folder and the order are taken on this thread; the job gets copies.
    const QString folder = GlobalVariables::savedThumbnailsEachBoyfriendPath();
    const auto files = std::make_shared<QList<AlbumList::File>>();
    co_await InBackground([=, newest = newestFirst] {
        // On her first visit there may be no folder yet.
        QDir().mkpath(folder);
        *files = AlbumFiles::Read(folder, newest);
    });
    albumList.Init(*files, folder);
    loaded = true;
    emit changed();
}

void AppGalleryManager::changeAlbumListOrder(bool newest)
{
    // Choosing the order that is already set does not list again.
    if (std::exchange(newestFirst, newest) == newest) return;
    emit changed();
    // An older listing must not put its order over the new one.
    order.Stop();
    order = Start([this] { return ListPictures(); });
}

void AppGalleryManager::PressAlbumItem(const QString &name)
{
    // While a task works on the chosen pictures, the choice stays as it is.
    if (saving_bool) return;
    if (isSelectMode) return albumList.SelectImage(name);
    wholeImageName = AlbumList::FullName(name);
    const QString file = GlobalVariables::savedImagesEachBoyfriendPath() + wholeImageName;
    // The view opens even without the file; the empty address tells it that the picture is gone.
    wholeImage = QFileInfo::exists(file) ? QUrl::fromLocalFile(QDir::cleanPath(file)) : QUrl();
    viewing = true;
    emit changed();
}

void AppGalleryManager::DropThumbnail(const QString &name) { QFile::remove(GlobalVariables::savedThumbnailsEachBoyfriendPath() + name); }

void AppGalleryManager::WholeBack()
{
    viewing = false;
    emit changed();
}

void AppGalleryManager::ShowSelectMode()
{
    isSelectMode = true;
    emit changed();
    emit selectionChanged();
}

void AppGalleryManager::CloseSelectMode()
{
    if (saving_bool) return;
    isSelectMode = false;
    // The list's own signal passes on the change of choice, so only changed() is left to send.
    albumList.ClearSelectFileList();
    emit changed();
}

bool AppGalleryManager::CanSetHome() const
{
    const QStringList &selected = albumList.GetSelectFileNameList();
    // Setting the same wallpaper again is not offered.
    return selected.size() == 1 && AlbumList::FullName(selected.first()) != homeImage;
}

// A missing file gives an empty image, which stays empty through the conversion, so callers can
// ask isNull. RGB888 drops the transparency.
QImage AppGalleryManager::LoadPNG(const QString &path) { return QImage(path).convertToFormat(QImage::Format_RGB888); }

void AppGalleryManager::OnAndroidBackButtonPressedInAlbum()
{
    if (IsBusy()) return;
    SoundUtil::PlaySe(SoundUtil::SeType::Select);
    // One press closes one thing: first the choosing, then the open picture, and only then the
    // album.
    if (isSelectMode)
        CloseSelectMode();
    else if (viewing)
        WholeBack();
    else if (Screen())
        Screen()->PressBackButton();
}
} // namespace Drov

#include "moc_AppGalleryManager.cpp"
