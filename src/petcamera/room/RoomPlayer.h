#pragma once
// His room, live behind the screen whose template holds this item. Whoever wants to know how it works begins here; each
// knows only the next ones:
//   RoomPlayer               asks the server what he does, opens the two scenes, and hands them his day and her finger
//   RoomSchedule             his day: stretches of two long timelines, his and his pet's, and who plays them in turn
//   RoomScreenLoadManager    the first scene: the room as it stands, with the sky outside (PetCameraIbeTenki)
//   TimelineTimeController   the second scene: all that moves in it (RoomThings lists it), and the camera (SwipeCamera)
// The tools in `debug` work on all of them, and none of them knows a tool.
#include "engine/core/Event.h"
#include "engine/core/Objects.h"
#include "petcamera/room/RoomSchedule.h"

#include <QImage>

namespace Drov {
class RoomScreenLoadManager;
class TimelineTimeController;

// Its tasks end when the screen is hidden or goes.
class RoomPlayer : public GameItem, public Instanced<RoomPlayer> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool closed READ IsClosed WRITE SetClosed NOTIFY closedChanged) // she may not look now: swipes do nothing
    Q_PROPERTY(bool covered MEMBER covered WRITE SetCovered)                   // nothing of it is to be seen, so nothing is drawn
public:
    explicit RoomPlayer(QQuickItem *parent = nullptr);

    // ---- opening and leaving

    // The rooms of `boyfriendId`; false when they cannot be shown: tell her, and go back.
    TaskOf<bool> ShowAmorelScene(int boyfriendId);
    // A scene that was loaded takes its place: first the room, then what moves in it.
    Task Take(Ref<GameItem> scene);
    // At once, also what is still on its way. Happens by itself when this item goes.
    void UnloadAllMotionScenes();
    bool IsReady() const; // he and his things are there
    bool IsClosed() const { return closed; }
    void SetClosed(bool on);
    void SetCovered(bool on);

    Ref<RoomScreenLoadManager> still;
    Ref<TimelineTimeController> moving;
    int _scene_amorel_num = 0; // whose they are

    // ---- his day

    QString _showFromScreen_text; // "home" or "chat": where she comes from
    // Fetches the schedule; does so before the rooms are shown.
    Task IGetBoyfriendScheduleFromAPI();
    // The same, then plays from the beginning; also when the app returns from the background.
    Task GetBoyfriendScheduleFromAPI();
    // For the background: he stays as he is, and nothing is asked for.
    void Pause();
    void Resume();
    std::optional<RoomSchedule> schedule; // none has come yet
    bool IsHeOut() const { return schedule && schedule->frame_numbers.empty(); }

    // `tags` of what else stands there, as "/pet/cameracheck" lists them; they take the place of those before, also none.
    Task CheckRoom(Array<QString> tags);

    // The window as it is now: hide what lies over the room first.
    Task TakePicture(QImage &picture);

    Event<> OnSwiped; // a finger that turned the camera has gone

signals:
    void closedChanged();

protected:
    void OnDestroy() override;
    void mousePressEvent(QMouseEvent *event) override;
    void mouseMoveEvent(QMouseEvent *event) override;
    void mouseReleaseEvent(QMouseEvent *event) override;
    void mouseUngrabEvent() override;

private:
    bool closed = true, covered = false;
    quint64 showing = 0; // counts the rooms shown, so that a scene that comes late finds nobody
    TaskHandle next;     // asks again when he comes home
    double lastFetch = -60;
};
} // namespace Drov
