#pragma once
// The switches between the scenes of the first room, and the notes that go with them.
#include "engine/core/Objects.h"

namespace Drov {
class LoadScene : public GameItem, public Instanced<LoadScene> {
    Q_OBJECT
    QML_ELEMENT
public:
    explicit LoadScene(QQuickItem *parent = nullptr) : GameItem(parent), Instanced(this) {}

    Q_INVOKABLE void LoadUserProfileScene();
    Q_INVOKABLE void LoadUserProfileScene2() { LoadUserProfileScene(); }
    Q_INVOKABLE void LoadScenes();
    Q_INVOKABLE void RestartScene() { DarkHeya(); }
    Q_INVOKABLE void DarkHeya();
    Q_INVOKABLE void LightHeya() { LoadScenes(); }
    Q_INVOKABLE void LoadPetCameraScenesSet();
    Q_INVOKABLE void LoadYourAsyncScene();
};

// Shown until she has seen the motions once.
class InfoPanelManager : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickItem *infoOBJ MEMBER InfoOBJ)
public:
    using GameItem::GameItem;
    Q_INVOKABLE void SetOff();

protected:
    void OnStart() override;

private:
    QQuickItem *InfoOBJ = nullptr;
};

// Fetches the pictures of three banners, which nothing shows.
class BannerController : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int count READ Count NOTIFY changed)
public:
    static inline QString URI; // a setting; empty: nothing is fetched
    explicit BannerController(QQuickItem *parent = nullptr) : GameItem(parent), urlLlist(3, URI) {}
    int Count() const { return int(pictures.size()); }

signals:
    void changed();

protected:
    void OnStart() override;

private:
    QStringList urlLlist;
    QList<QImage> pictures;
};
} // namespace Drov
