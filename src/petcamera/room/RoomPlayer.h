#pragma once
// His room, live behind the screen whose template holds this item. It asks the server what he does, loads the scenes
// and plays them; a finger on it turns the camera. Its tasks end when the screen is hidden or goes.
#include "engine/core/Event.h"
#include "engine/core/Objects.h"
#include "records/endpoints/Boyfriend.h"

#include <QImage>

namespace Drov {

// A stretch of a timeline. One with `end_frame` 0 closes a list: `loop` tells whether the schedule is asked for again.
struct FrameNumbers {
    int id = 0;
    int start_frame = 0;
    int end_frame = 0;
    bool loop = false;
};
using FrameList = std::vector<FrameNumbers>;

// Times of day of this month, "HH:mm:ss", and the weather as the server tells it.
struct Seasons {
    QString early_morning, morning, day, evening, night;
    QString weather, weather_time;
};

class PetCameraIbeTenki;
class SwipeCamera;
class TimelineTimeController;

class RoomPlayer : public GameItem, public Instanced<RoomPlayer> {
    Q_OBJECT
    QML_ELEMENT
    Q_MOC_INCLUDE("petcamera/room/PetCameraIbeTenki.h")
    Q_MOC_INCLUDE("petcamera/room/SwipeCamera.h")
    Q_MOC_INCLUDE("petcamera/room/TimelineTimeController.h")
    Q_PROPERTY(bool closed READ IsClosed WRITE SetClosed NOTIFY closedChanged) // she may not look now: swipes do nothing
    Q_PROPERTY(bool covered MEMBER covered)                                    // nothing of it is to be seen, so nothing is drawn
    Q_PROPERTY(bool debugTools READ DebugTools CONSTANT)
    Q_PROPERTY(bool ready READ IsReady NOTIFY readyChanged) // he and his things are there
public:
    explicit RoomPlayer(QQuickItem *parent = nullptr);
    ~RoomPlayer() override;

    // ---- opening and leaving

    // The rooms of `boyfriendId`; false when they cannot be shown: tell her, and go back.
    TaskOf<bool> ShowAmorelScene(int boyfriendId);
    // At once, also what is still on its way. Happens by itself when this item goes.
    void UnloadAllMotionScenes();
    bool isEnvSceneLoaded = false; // the scenes have come; the tutorial waits for it
    bool IsReady() const;
    bool IsClosed() const { return closed; }
    void SetClosed(bool on);

    // ---- his day

    QString _showFromScreen_text; // "home" or "chat": where she comes from
    // Fetches the schedule and fills the lists; does so before the rooms are shown, and once the tutorial is over.
    Task IGetBoyfriendScheduleFromAPI(bool after_tutorial = false);
    // The same, then plays from the beginning; also when the app returns from the background.
    Task GetBoyfriendScheduleFromAPI();
    // Makes the lists of a schedule.
    Task PlayTimeline(Api::BoyfriendScheduleResponseData data);
    // For the background: he stays as he is, and nothing is asked for.
    void Pause();
    void Resume();
    FrameList frame_numbers, pet_frame_numbers;
    bool IsHeOut() const;
    bool covered = false;

    // ---- time of day and weather, for the second room

    Task GetWeatherSceldure();
    Task GetWeatherCondition();
    Seasons season;

    // ---- what else stands there

    // `tags` as "/pet/cameracheck" lists them; they take the place of those before, also none.
    Task CheckRoom(Array<QString> tags);

    // The window as it is now: hide what lies over the room first.
    Task TakePicture(QImage &picture);

    Event<> OnSwiped; // a finger that turned the camera has gone

    // ---- for developers: what RoomTools.qml works on
    Q_INVOKABLE Drov::TimelineTimeController *Engine() const;
    Q_INVOKABLE Drov::PetCameraIbeTenki *Tenki() const;
    Q_INVOKABLE Drov::SwipeCamera *Camera() const;
    static bool DebugTools();
    Task IShowAmorelScene(int boyfriendId, FrameList his, FrameList pets);
    int _scene_amorel_num = 0;

signals:
    void closedChanged();
    void readyChanged();

protected:
    void OnDestroy() override;
    void mousePressEvent(QMouseEvent *event) override;
    void mouseMoveEvent(QMouseEvent *event) override;
    void mouseReleaseEvent(QMouseEvent *event) override;
    void mouseUngrabEvent() override;

private:
    Task RePlayTimelineAfterTime(int seconds);
    TaskOf<bool> LoadOne(QString address, quint64 showing);

    bool closed = true;
    quint64 showing = 0; // counts the rooms shown, so that a scene that comes late finds nobody
    std::vector<Ref<GameItem>> loadedSceneInstanceList;
    quint64 schedules = 0; // counts those that came
    double lastFetch = -60;
};
} // namespace Drov
