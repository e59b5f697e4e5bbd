#pragma once
// Shows a movie that lies in memory on a picture of the canvas, which is a VideoOutput:
//   QmwManaMovieControllerForAAS { target: picture; VideoOutput { id: picture; anchors.fill: parent } }
#include "engine/core/Objects.h"
#include "engine/movie/MoviePlayer.h"

class QmwManaMovieControllerForAAS : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickItem *target MEMBER target)                    // the first picture inside, if not set
    Q_PROPERTY(bool useOriginalMaterial MEMBER useOriginalMaterial) // stays visible while there is no movie
    Q_PROPERTY(bool began MEMBER began NOTIFY beganChanged)         // its first picture has come; until it is hidden
public:
    explicit QmwManaMovieControllerForAAS(QQuickItem *parent = nullptr);

    // The bytes are shared, not copied: the caller may drop his.
    void SetAndPinData(const QByteArray &movie) { player->SetData(movie); }
    void UnpinData() { player->SetData({}); }
    void Play();
    void Pause(bool on) { player->Pause(on); }
    void Stop() { player->Stop(); }

    MoviePlayer *const player;

signals:
    void beganChanged();

protected:
    void componentComplete() override;
    void OnDisable() override;

private:
    void OnMaterialAvailableChanged(bool available);
    void SetBegan(bool on);

    QPointer<QQuickItem> target;
    bool useOriginalMaterial = false, began = false;
};
