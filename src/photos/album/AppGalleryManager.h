#pragma once
// Her pictures with him: looking at one, and what can be done with those that she has chosen.
#include "engine/core/Objects.h"
#include "photos/album/AlbumList.h"

#include <QImage>

namespace Drov {
class AlbumScreenMain;

class AppGalleryManager : public GameItem, public Instanced<AppGalleryManager> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Drov::AlbumList *albumList READ List CONSTANT)
    Q_PROPERTY(bool loaded MEMBER loaded NOTIFY changed)
    Q_PROPERTY(bool newestFirst MEMBER newestFirst NOTIFY changed)
    Q_PROPERTY(bool isSelectMode MEMBER isSelectMode NOTIFY changed)
    Q_PROPERTY(bool canSetHome READ CanSetHome NOTIFY selectionChanged) // with what is chosen
    Q_PROPERTY(QString homeImage MEMBER homeImage NOTIFY changed)       // the wallpaper at home; empty: she has set none
    Q_PROPERTY(bool viewing MEMBER viewing NOTIFY changed)
    Q_PROPERTY(QString wholeImageName MEMBER wholeImageName NOTIFY changed)
    Q_PROPERTY(QUrl wholeImage MEMBER wholeImage NOTIFY changed) // empty: its file is gone
public:
    explicit AppGalleryManager(QQuickItem *parent = nullptr);

    Task ShowAlbum();
    void OnAndroidBackButtonPressedInAlbum();
    // None when no picture lies there.
    static QImage LoadPNG(const QString &path);

    Q_INVOKABLE void PressAlbumItem(const QString &name);
    // One that cannot be read. Its picture gets a new one when the album opens next.
    Q_INVOKABLE void DropThumbnail(const QString &name);
    Q_INVOKABLE void WholeBack();
    Q_INVOKABLE void WholeToMain();
    Q_INVOKABLE void onPressedSetHome();
    Q_INVOKABLE void ShowSaveDialogue();
    Q_INVOKABLE void ShowDeleteDialogue();
    Q_INVOKABLE void ShowSelectMode();
    Q_INVOKABLE void CloseSelectMode();
    Q_INVOKABLE void ShowSnsShareDialog();
    Q_INVOKABLE void changeAlbumListOrder(bool newest);

    AlbumList *List() { return &albumList; }
    bool CanSetHome() const;
    // She cannot leave until it has ended.
    bool IsBusy() const { return saving_bool || snsShareScreenBeingLoaded; }

signals:
    void changed();
    void selectionChanged();

private:
    Task ListPictures();
    Task SaveSelected();
    Task DeleteSelected();
    Task SetHome();
    Task ShareSelected();
    Task ShowProgress(QString text);
    // How many of them the device did not take.
    TaskOf<int> SaveToDevice(QList<QByteArray> pictures);
    AlbumScreenMain *Screen() const;
    // One at a time. `task` may ask her first.
    bool Begin(Task (AppGalleryManager::*task)());

    AlbumList albumList;
    TaskHandle running, order;
    bool loaded = false, newestFirst = true, isSelectMode = false, viewing = false;
    bool saving_bool = false; // until its last message is closed; the back key waits
    bool snsShareScreenBeingLoaded = false;
    QString homeImage, wholeImageName;
    QUrl wholeImage;
};
} // namespace Drov
