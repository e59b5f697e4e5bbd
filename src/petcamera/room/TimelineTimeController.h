#pragma once
// Everything in the room that moves, and his day as they play it: two long timelines, one for him and his things and one for
// his pet, of which the schedule names the stretches.
#include "engine/rooms/MovingPart.h"
#include "engine/rooms/RoomScene.h"
#include "petcamera/room/RoomSchedule.h"
#include "petcamera/room/SwipeCamera.h"

#include <array>

namespace Drov {
class TimelineTimeController : public RoomScene {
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

    // Furnishes the room of `boyfriend` and begins; `still` is the node of its things that stand still.
    void Open(int boyfriend, QObject *still);
    // From the beginning; as soon as the room is furnished.
    void StartPlayingSceldure(RoomSchedule day);
    // Stops the chosen sides and clears them away.
    void StopAnimations(bool boy, bool pet);
    // Takes the place of what was put there before.
    Task LoadRoomAssets(Array<QString> tags);

    RoomActor his, pets;
    SwipeCamera camera;
    bool assetsloaded = false, SceneLoadedFlag = false; // furnished; ready to be seen
    bool paused = false, covered = false;               // covered: nothing is drawn

signals:
    void roomChanged();
    void partChanged();

protected:
    void OnUpdate() override;

private:
    Task SetUp();
    Task LoadRoom();
    void Bind(PlayableDirector &director, const std::vector<std::pair<const char *, const char *>> &tracks);
    QObject *Create(const QString &model, QObject *parent);
    void Show(const std::vector<const char *> &names, bool on);
    void Draw();
    float YawToHim() const;
    QString Hole() const;
    QRectF Part() const { return parts[0]; }
    QRectF OtherPart() const { return parts[1]; }

    Thing assetsContent, again, stillContent;
    QQuickItem *surface = nullptr;
    MovingPart::Parts parts;
    std::optional<RoomSchedule> schedule;
    QHash<QString, Thing> things; // by role
    std::vector<std::pair<Thing, Thing>> twins;
    std::vector<Thing> presents;
    MovingPart moving;
    int room = 0;
    bool drawing = false, late = false, smoothEdges = true;
    int frames = 0, pictures = 0;
    int drawn = 0;    // pictures since the room was last furnished
    float unseen = 0; // seconds
};
} // namespace Drov
