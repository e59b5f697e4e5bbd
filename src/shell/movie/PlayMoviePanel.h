#pragma once
// Plays one movie over a screen, with a skip button that asks before it skips. Whatever ends the movie, the end
// callback comes once, and the screen closes the panel there. In a template: MoviePanel { }.
#include "engine/canvas/AnimatedButton.h"
#include "shell/movie/QmwManaMovieControllerForAAS.h"

namespace Drov {

class PlayMoviePanel : public GameItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QmwManaMovieControllerForAAS *qmwManaController MEMBER qmwManaController)
    Q_PROPERTY(AnimatedButton *buttonSkip MEMBER buttonSkip)
    Q_PROPERTY(bool skippable READ Skippable NOTIFY skippableChanged)
public:
    using GameItem::GameItem;

#ifndef Q_MOC_RUN
    // Activate the panel first. Without bytes it ends in the next frame. Volume 0 .. 1.
    void PlayMovie(const QByteArray &movie, std::function<void()> onEndMovie, bool skippable, float volume);
#endif
    // Calls the end callback, also when nothing plays.
    void StopMovie();
    ::MovieStatus MovieStatus() const { return qmwManaController->player->Status(); }
    qint64 MoviePlayTime() const { return qmwManaController->player->Time(); } // milliseconds
    bool Skippable() const { return skippable; }

signals:
    void skippableChanged();

protected:
    void OnDisable() override;

private:
    void showMovieSkipDialog();
    void onChangeStatus(::MovieStatus status);
    void End();
    void SetSkippable(bool on);

    QmwManaMovieControllerForAAS *qmwManaController = nullptr;
    AnimatedButton *buttonSkip = nullptr;
    std::function<void()> onEndMovie;
    bool skippable = false;
    bool unfinished = false; // a movie whose end was not told yet
    int plays = 0;           // an answer to the skip question is for the movie it was asked about
};

} // namespace Drov
