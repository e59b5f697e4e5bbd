/*
 * Furnishes a boyfriend's room and plays his and his pet's day in it. Open starts SetUp, which
 * loads both timelines and the models, binds the tracks to them, begins the schedule if there is
 * one by then, and at last takes the loading screens away. OnUpdate then moves both timelines on,
 * and Draw puts their state into the scene, at most once per picture: the flags drawing and late
 * pass the work between the update and the window's frameSwapped. Nothing plays before
 * assetsloaded, and the camera follows nobody before SceneLoadedFlag.
 */
#include "petcamera/room/TimelineTimeController.h"

#include "engine/core/FrameLoop.h"
#include "engine/net/Background.h"
#include "engine/rooms/RoomStage.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/RoomRules.h"
#include "net/PlayerDataManager.h"
#include "petcamera/room/RoomThings.h"
#include "shell/assets/AASManager.h"
#include "shell/screens/ScreenManager.h"

#include <QElapsedTimer>
#include <QQmlComponent>
#include <QQuickWindow>
#include <QtMath>
#include <QtQuick3D/qquick3dobject.h>

#include <cmath>

using namespace Qt::StringLiterals;

namespace Drov {
TimelineTimeController::TimelineTimeController(QQuickItem *parent) : RoomScene(parent)
{
    pets.OnOver = [this] { // while he goes on, it does its last thing again
        if (his.IsPlaying()) pets.Again();
    };
}

QString TimelineTimeController::Hole() const { return room ? RoomThings::Of(room).model : QString(); }

// ---- the room is set up

void TimelineTimeController::Open(int boyfriend, QObject *still)
{
    room = boyfriend;
    stillContent = still;
    emit roomChanged();
    SetUpdating(true);
    // The item has to be in a window before Open. With a threaded render loop frameSwapped comes
    // from the render thread, so the queued connection brings it over to this object's thread,
    // where drawing and late are used without a lock. However many updates came while the picture
    // was drawn, they end in a single Draw here.
    connect(
        window(), &QQuickWindow::frameSwapped, this,
        [this] {
            drawing = false;
            if (late) Draw();
        },
        Qt::QueuedConnection);
    Start([this] { return SetUp(); });
}

Task TimelineTimeController::SetUp()
{
    static constexpr int LongestForDoor = 10; // seconds
    co_await EndOfFrame();
    co_await LoadRoom();
    if (schedule)
        StartPlayingSceldure(*schedule);
    else
        StopAnimations(true, true);
    // Looks once a second whether the door is there and visible, at most ten times, and then goes
    // on without it. A door that could not be created delays the room but does not keep it shut.
    for (int waits = 0; waits < LongestForDoor && !(things.value(u"door"_s) && things[u"door"_s]->property("visible").toBool()); ++waits)
        co_await Seconds(1);
    for (int i = 0; i < 2; ++i) co_await NextFrame(); // the first stretch puts him where he is
    camera.LookAt(YawToHim());
    auto *screens = ScreenManager::Instance();
    screens->DestroyLoadingScreensByType(Enums::LoadingScreenType::FullScreen);
    screens->DestroyLoadingScreensByType(Enums::LoadingScreenType::Tips);
    SceneLoadedFlag = true;
}

// Where she finds him, or his pet while he is out: the room is wider than a phone. Both, where they fit into the picture.
float TimelineTimeController::YawToHim() const
{
    // Up to 18 degrees apart she looks at the middle between them, from 22 on at him alone. In
    // between the pet's share shrinks evenly, so the view does not jump as one walks off. With him
    // at 0 and the pet at 20, both is (22 - 20) / 4 = 0.5 and the yaw 0 + 0.5 * 20 / 2 = 5.
    static constexpr float Fits = 18, TooFar = 22; // degrees between the two
    const auto &stage = RoomStage::Get();
    const auto yawTo = [&](const char *role) -> std::optional<float> {
        const QObject *who = things.value(QLatin1StringView(role));
        if (!who || !who->property("visible").toBool()) return {};
        QVector3D place = who->property("position").value<QVector3D>();
        if (const auto *face = who->findChild<QObject *>(u"face"_s)) // far from his middle while he lies
            place = (place + 2 * face->property("scenePosition").value<QVector3D>()) / 3;
        place -= stage.eye;
        // Straight ahead is -z: a place with x = 0 in front of the eye gives 0, one with positive
        // x a positive yaw.
        return std::clamp(qRadiansToDegrees(std::atan2(place.x(), -place.z())), -90.f, 90.f);
    };
    auto his = yawTo("amorel");
    if (!his) his = yawTo("amorel2"); // in his coat
    const auto pets = yawTo("pet");
    if (!his || !pets) return his ? *his : pets.value_or(stage.yaw);
    const float apart = *pets - *his, both = std::clamp((TooFar - std::abs(apart)) / (TooFar - Fits), 0.f, 1.f);
    return *his + both * apart / 2;
}

// Gives null, after a warning, when the stage has no file for the model, when the parent is
// missing or no 3D object, or when the component fails. Callers have to check.
QObject *TimelineTimeController::Create(const QString &model, QObject *parent)
{
    const QUrl file = RoomStage::Get().model(model);
    auto *node = qobject_cast<QQuick3DObject *>(parent);
    if (file.isEmpty() || !node) {
        qWarning("The room goes without %s", qPrintable(model));
        return nullptr;
    }
    QQmlComponent component(qmlEngine(this), file);
    auto *thing = qobject_cast<QQuick3DObject *>(component.create(qmlContext(this)));
    if (!thing) {
        qWarning("%s", qPrintable(component.errorString()));
        return nullptr;
    }
    // With C++ ownership the QML engine's garbage collector leaves the object alone. The QObject
    // parent then deletes it along with the node, and the parent item is what puts it into the 3D
    // scene, so both are set.
    QQmlEngine::setObjectOwnership(thing, QQmlEngine::CppOwnership);
    thing->setParent(node);
    thing->setParentItem(node);
    return thing;
}

static Task LoadTimeline(QString group, QString name, PlayableDirector &director)
{
    const TextAsset file = co_await AtlasManagement::AASManager::Instance()->LoadAssetCoroutine<TextAsset>(group, name + u".json"_s);
    const auto asset = std::make_shared<std::shared_ptr<TimelineAsset>>();
    // The worker writes into memory that it shares with this coroutine, so the place stays valid
    // even if the coroutine ends first.
    co_await InBackground([bytes = file.Bytes(), asset] { *asset = TimelineAsset::Read(bytes); });
    // Without one he stands still; the room is there all the same.
    director.playableAsset = *asset ? *asset : std::make_shared<TimelineAsset>();
}

Task TimelineTimeController::LoadRoom()
{
    const RoomThings &all = RoomThings::Of(room);
    co_await LoadTimeline(all.group, all.petTimeline, pets);
    co_await LoadTimeline(all.group, all.hisTimeline, his);
    static constexpr int LongestAtOnce = 15; // milliseconds
    QElapsedTimer busy;
    busy.start();
    for (const RoomThings::Thing &one : all.things) {
        // After more than 15 milliseconds of creating models one frame is let through and the
        // count starts again. A single slow model is not interrupted.
        if (busy.elapsed() > LongestAtOnce) {
            co_await NextFrame();
            busy.start();
        }
        const QString model = QLatin1StringView(one.model);
        QObject *place =
            *one.place && stillContent ? stillContent->findChild<QObject *>(QLatin1StringView(one.place)) : assetsContent.get();
        QObject *thing = Create(model, place);
        things[QLatin1StringView(one.role)] = thing;
        if (!thing || !one.inFront) continue;
        // The twin hangs under `again` and takes position and rotation from the first copy's
        // parent; Draw keeps its visibility equal. `place` is not null here, as Create has just
        // made the first copy under it.
        QObject *twin = Create(model, again);
        if (!twin) continue;
        for (const char *property : {"position", "eulerRotation"}) twin->setProperty(property, place->property(property));
        twins.emplace_back(thing, twin);
    }
    co_await NextFrame();
    Bind(his, all.hisTracks);
    Bind(pets, all.petTracks);
    // What hangs or lies somewhere has its place from the timelines, also while nobody is in.
    his.Evaluate();
    pets.Evaluate();
    Show(all.hidden, false);
    moving.Look(assetsContent);
    // Set last: OnUpdate, StartPlayingSceldure and LoadRoomAssets take it as the sign that things
    // and bindings are complete.
    assetsloaded = true;
}

void TimelineTimeController::Bind(PlayableDirector &director, const std::vector<std::pair<const char *, const char *>> &tracks)
{
    // A role can name a part of a thing: before the slash stands the key in `things`, after it the
    // objectName of a child.
    for (const auto &[track, role] : tracks) {
        const QString name = QLatin1StringView(role);
        QObject *thing = things.value(name.section(u'/', 0, 0));
        if (thing && name.contains(u'/')) thing = thing->findChild<QObject *>(name.section(u'/', 1));
        if (!director.SetGenericBinding(QLatin1StringView(track), thing)) qWarning("The timeline has no track %s", track);
    }
}

void TimelineTimeController::Show(const std::vector<const char *> &roles, bool on)
{
    for (const char *role : roles)
        if (QObject *thing = things.value(QLatin1StringView(role))) thing->setProperty("visible", on);
}

// ---- playing

void TimelineTimeController::StartPlayingSceldure(RoomSchedule day)
{
    // Kept even if the room is not furnished yet, because SetUp then calls this again with it.
    schedule = std::move(day);
    if (!assetsloaded) return; // it begins with that
    const bool in = !schedule->frame_numbers.empty();
    Show(in ? RoomThings::His : std::vector{"amorel", "amorel2"}, in);
    Show({"pet"}, !schedule->pet_frame_numbers.empty());
    his.Begin(schedule->frame_numbers);
    pets.Begin(schedule->pet_frame_numbers);
}

void TimelineTimeController::StopAnimations(bool boy, bool pet)
{
    if (boy) {
        his.Stop();
        Show(RoomThings::His, false);
        Show({"amorel2"}, false);
    }
    if (pet) {
        pets.Stop();
        Show({"pet"}, false);
    }
}

void TimelineTimeController::OnUpdate()
{
    if (paused || !assetsloaded) return;
    const double seconds = FrameLoop::Get().DeltaTime();
    his.Update(seconds, false);
    pets.Update(seconds, false);
    static constexpr int First = 3; // the pictures that make everything ready for her
    // Under a cover the timelines still run, but after three pictures no more are drawn. The time
    // is gathered in unseen for the camera's next Follow, and the counts start again so that the
    // pause does not pass for slow drawing.
    const bool seen = !covered || drawn < First;
    RoomStage::Get().SetSeen(seen);
    if (!seen) {
        unseen += float(seconds);
        frames = pictures = 0;
        return;
    }
    RoomStage::Get().Move(seconds);
    // While a picture is being drawn, changing anything would make the game wait for it.
    static constexpr int Some = 90;
    // Of 90 seen updates at least 60 have to become pictures, or smoothEdges goes off. The
    // exchange lets the signal out only if it was still on.
    if (++frames == Some) {
        if (pictures < Some * 2 / 3 && std::exchange(smoothEdges, false)) emit partChanged();
        frames = pictures = 0;
    }
    if (drawing)
        late = true;
    else
        Draw();
}

// Called by OnUpdate when no picture is under way, or after frameSwapped when an update had to
// wait. The window's update at the end is needed: it brings the next frameSwapped, without which
// drawing would stay set and hold back the Draws after this one.
void TimelineTimeController::Draw()
{
    late = false;
    drawing = true;
    ++pictures;
    // Adds 1 only once SceneLoadedFlag is set, so pictures made before that do not use up the
    // first three.
    drawn += SceneLoadedFlag;
    if (his.IsPlaying()) his.Evaluate();
    if (pets.IsPlaying()) pets.Evaluate();
    for (const auto &[thing, twin] : twins)
        if (thing && twin) twin->setProperty("visible", thing->property("visible"));
    if (SceneLoadedFlag) camera.Follow(YawToHim(), float(FrameLoop::Get().DeltaTime()) + std::exchange(unseen, 0));
    const auto now = surface ? moving.Of(surface->size()) : MovingPart::Parts();
    if (std::exchange(parts, now) != now) emit partChanged();
    window()->update();
}

// ---- presents

Task TimelineTimeController::LoadRoomAssets(Array<QString> tags)
{
    if (!assetsloaded) co_await Until([this] { return assetsloaded; });
    for (const Thing &present : std::exchange(presents, {}))
        if (present) present->deleteLater();
    const int boyfriend = PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;
    for (const auto &object : RoomRules::Objects(MasterDataDeserializer::Instance(), boyfriend, tags)) {
        QObject *present = Create(object.row->object_tag, stillContent);
        if (!present) continue;
        if (object.position) present->setProperty("position", *object.position);
        if (object.rotation) present->setProperty("rotation", object.Turned(present->property("rotation").value<QQuaternion>()));
        presents.push_back(present);
    }
    // From 0 again, so that the next three pictures are drawn even under a cover, now with the new
    // presents.
    drawn = 0;
    co_await EndOfFrame();
}

TimelineTimeController::~TimelineTimeController() { RoomStage::LetGoOfPictures(this); }
} // namespace Drov

#include "moc_TimelineTimeController.cpp"
