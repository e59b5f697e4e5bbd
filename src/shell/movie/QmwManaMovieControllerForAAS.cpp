/*
 * Ties a MoviePlayer to a picture item in the scene. The picture's video sink is handed over once
 * the item is complete, and from then on the player's status decides whether the picture is
 * visible.
 */
#include "shell/movie/QmwManaMovieControllerForAAS.h"

QmwManaMovieControllerForAAS::QmwManaMovieControllerForAAS(QQuickItem *parent) : GameItem(parent), player(new MoviePlayer(this))
{
    // PlayEnd counts as available, so the picture is not hidden when the movie runs out.
    player->OnStatusChange.Add(
        this, [this](MovieStatus status) { OnMaterialAvailableChanged(status == MovieStatus::Playing || status == MovieStatus::PlayEnd); });
    player->OnFirstPicture.Add(this, [this] { SetBegan(true); });
}

void QmwManaMovieControllerForAAS::componentComplete()
{
    GameItem::componentComplete();
    const auto children = childItems();
    // Children declared in QML exist only now; the first with a videoSink property is taken unless
    // target was set.
    for (QQuickItem *child : children)
        if (!target && child->property("videoSink").isValid()) target = child;
    if (!target)
        qWarning("A movie has no picture to be shown on");
    else
        player->SetSink(target->property("videoSink").value<QVideoSink *>());
    OnMaterialAvailableChanged(false);
}

void QmwManaMovieControllerForAAS::Play()
{
    SetBegan(false);
    player->Start();
}

// A hidden movie is not heard either.
void QmwManaMovieControllerForAAS::OnDisable()
{
    player->Stop();
    SetBegan(false);
}

void QmwManaMovieControllerForAAS::SetBegan(bool on)
{
    if (std::exchange(began, on) != on) emit beganChanged();
}

void QmwManaMovieControllerForAAS::OnMaterialAvailableChanged(bool available)
{
    if (target) target->setVisible(available || useOriginalMaterial);
}

#include "moc_QmwManaMovieControllerForAAS.cpp"
