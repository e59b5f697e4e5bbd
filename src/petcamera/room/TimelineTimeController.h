#pragma once
// Plays his day in the room: two long timelines, one for him and his things and one for his pet, of which the schedule
// names the stretches. Comes and goes with the scene that holds them.
#include "engine/rooms/MovingPart.h"
#include "engine/rooms/RoomScene.h"
#include "engine/rooms/Timeline.h"
#include "petcamera/room/DebugMarkerSet.h"

#include <array>

namespace Drov {
class TimelineTimeController : public RoomScene, public Instanced<TimelineTimeController> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QObject *assetsContent MEMBER assetsContent) // the node that holds everything that moves
    Q_PROPERTY(QObject *again MEMBER again)                 // in it: what stands still, but may stand before him
    Q_PROPERTY(QString hole READ Hole NOTIFY roomChanged)   // the room's model, which hides what is behind its furniture
    Q_PROPERTY(QQuickItem *surface MEMBER surface)
    Q_PROPERTY(bool smoothEdges MEMBER smoothEdges NOTIFY partChanged) // not where drawing takes too long for that
    Q_PROPERTY(QRectF part READ Part NOTIFY partChanged)               // of the surface: what the moving things cover
    Q_PROPERTY(QRectF otherPart READ OtherPart NOTIFY partChanged)     // where they are well apart
public:
    using Thing = QPointer<QObject>;

    explicit TimelineTimeController(QQuickItem *parent = nullptr);
    ~TimelineTimeController() override;

    // The first stretch of either side; none leaves that side stopped. A stretch is cut a little at both ends, also in its
    // list, since the figures rest between two of them.
    Task StartPlayingSceldure(FrameNumbers *fn, FrameNumbers *pet_fn);
    Task PlayFromTheBeginning(); // of both lists
    void PlayAmorelTimelineByFrame(float start, float end);
    void PlayCatTimelineByFrame(float start, float end);
    // Stops the chosen sides and clears them away.
    Task StopAnimations(bool boy, bool pet);
    // Takes the place of what was put there before.
    Task LoadRoomAssets(Array<QString> tags);
    void SetPaused(bool on) { paused = on; }

    // ---- for developers, see RoomTools.qml
    Q_INVOKABLE QStringList DemoSchedules(int boyfriend) const;
    // Plays these schedules one after another, in his room.
    Q_INVOKABLE void StartDebugMode(int boyfriend, const QStringList &schedules, bool fromHome);
    // Pairs of first and last frames for either side, as typed.
    Q_INVOKABLE void StartDebug(const QStringList &hisFrames, const QStringList &petFrames);

    // He and his pet have a list each: the room's, or in demo mode that of the picker.
    FrameList &List();
    FrameList &PetList();

    std::array<PlayableDirector *, 2> playableDirectors{}; // his pet's and his own; none until their timelines are there
    bool assetsloaded = false, SceneLoadedFlag = false;
    bool willPlay = true, willCatPlay = false;
    bool demoModeBool = false, DDebugOnButton = false;
    bool follows = true; // the camera goes after him; her finger ends that
    FrameList frame_numbers, pet_frame_numbers;
    DebugMarkerSet markers{*this};
    DebugCatMarkerSet catMarkers{*this};

signals:
    void roomChanged();
    void partChanged();

protected:
    void OnStart() override;
    void OnUpdate() override;

private:
    struct Side;
    Task SetUp();
    Task LoadRoom(int number);
    void Bind(PlayableDirector &director, const std::vector<std::pair<const char *, const char *>> &tracks);
    QObject *Create(const QString &model, QObject *parent);
    void Play(PlayableDirector &director, float start, float end);
    void Show(const std::vector<const char *> &names, bool on);
    void Draw();
    float YawToHim() const;
    void FollowHim(float seconds);
    QString Hole() const;
    QRectF Part() const { return parts[0]; }
    QRectF OtherPart() const { return parts[1]; }

    Thing assetsContent, again;
    QQuickItem *surface = nullptr;
    MovingPart::Parts parts;
    PlayableDirector his, pets;
    QHash<QString, Thing> things; // by role
    std::vector<std::pair<Thing, Thing>> twins;
    std::vector<Thing> presents;
    MovingPart moving;
    int room = 0;
    bool paused = false, drawing = false, late = false, smoothEdges = true, following = false;
    int frames = 0, pictures = 0;
    int drawn = 0;    // pictures since the room was last furnished
    float unseen = 0; // seconds
};
} // namespace Drov
