#include "petcamera/room/TimelineTimeController.h"

#include "common/GlobalVariables.h"
#include "engine/core/FrameLoop.h"
#include "engine/net/Background.h"
#include "engine/rooms/RoomStage.h"
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/RoomRules.h"
#include "net/PlayerDataManager.h"
#include "petcamera/room/RoomScreenLoadManager.h"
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
namespace {
float TrimmedStart(float start) { return start != 0 ? start + 1 : 0; }
float TrimmedEnd(float end) { return end > 2 ? end - 2 : end; }

std::optional<FrameNumbers> Trim(FrameNumbers *segment)
{
    if (!segment) return {};
    segment->start_frame = int(TrimmedStart(float(segment->start_frame)));
    segment->end_frame = int(TrimmedEnd(float(segment->end_frame)));
    return *segment;
}
} // namespace

TimelineTimeController::TimelineTimeController(QQuickItem *parent) : RoomScene(parent), Instanced(this)
{
    his.OnNotify = [this] { markers.OnNotify(); };
    pets.OnNotify = [this] { catMarkers.OnNotify(); };
}

FrameList &TimelineTimeController::List()
{
    auto *player = RoomPlayer::Instance();
    return demoModeBool || !player ? frame_numbers : player->frame_numbers;
}

FrameList &TimelineTimeController::PetList()
{
    auto *player = RoomPlayer::Instance();
    return demoModeBool || !player ? pet_frame_numbers : player->pet_frame_numbers;
}

QString TimelineTimeController::Hole() const { return room ? RoomThings::Of(room).model : QString(); }

// ---- the room is set up

void TimelineTimeController::OnStart()
{
    SetUpdating(true);
    connect(
        window(), &QQuickWindow::frameSwapped, this,
        [this] {
            drawing = false;
            if (late) Draw();
        },
        Qt::QueuedConnection);
    Start([this]() -> Task { co_await SetUp(); });
    Start([this]() -> Task { co_await markers.Start(); });
    Start([this]() -> Task { co_await catMarkers.Start(); });
}

Task TimelineTimeController::SetUp()
{
    static constexpr int LongestForDoor = 10; // seconds
    auto *player = RoomPlayer::Instance();
    if (player && player->_scene_amorel_num == 0) player->_scene_amorel_num = PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;
    room = player ? player->_scene_amorel_num : PlayerDataManager::CurrentSessionInfo.selectedBoyfriendId;
    emit roomChanged();
    co_await EndOfFrame();
    co_await LoadRoom(room);
    for (int waits = 0; waits < LongestForDoor && !(things.value(u"door"_s) && things[u"door"_s]->property("visible").toBool()); ++waits)
        co_await Seconds(1);
    for (int i = 0; i < 2; ++i) co_await NextFrame(); // the first stretch puts him where he is
    RoomStage::Get().yaw = YawToHim();
    emit RoomStage::Get().cameraChanged();
    auto *screens = ScreenManager::Instance();
    screens->DestroyLoadingScreensByType(Enums::LoadingScreenType::FullScreen);
    screens->DestroyLoadingScreensByType(Enums::LoadingScreenType::Tips);
    SceneLoadedFlag = true;
    if (player && player == RoomPlayer::Instance()) emit player->readyChanged();
}

// Where she finds him, or his pet while he is out: the room is wider than a phone. Both, where they fit into the picture.
float TimelineTimeController::YawToHim() const
{
    static constexpr float Fits = 18, TooFar = 22; // degrees between the two
    const auto &stage = RoomStage::Get();
    const auto yawTo = [&](const char *role) -> std::optional<float> {
        const QObject *who = things.value(QLatin1StringView(role));
        if (!who || !who->property("visible").toBool()) return {};
        QVector3D place = who->property("position").value<QVector3D>();
        if (const auto *face = who->findChild<QObject *>(u"face"_s)) // far from his middle while he lies
            place = (place + 2 * face->property("scenePosition").value<QVector3D>()) / 3;
        place -= stage.eye;
        return std::clamp(qRadiansToDegrees(std::atan2(place.x(), -place.z())), -90.f, 90.f);
    };
    auto his = yawTo("amorel");
    if (!his) his = yawTo("amorel2"); // in his coat
    const auto pets = yawTo("pet");
    if (!his || !pets) return his ? *his : pets.value_or(stage.yaw);
    const float apart = *pets - *his, both = std::clamp((TooFar - std::abs(apart)) / (TooFar - Fits), 0.f, 1.f);
    return *his + both * apart / 2;
}

// Until she turns the camera herself it goes after him, unhurried, whenever he is about to leave the picture.
void TimelineTimeController::FollowHim(float seconds)
{
    static constexpr float Near = 1, Far = 5; // degrees
    auto &stage = RoomStage::Get();
    const float way = YawToHim() - stage.yaw;
    following = follows && std::abs(way) > (following ? Near : Far);
    if (!following) return;
    stage.yaw += way * (1 - std::exp(-2 * seconds));
    emit stage.cameraChanged();
}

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
    QQmlEngine::setObjectOwnership(thing, QQmlEngine::CppOwnership);
    thing->setParent(node);
    thing->setParentItem(node);
    return thing;
}

static QObject *StillContent()
{
    const auto *scene = RoomScreenLoadManager::Instance();
    return scene ? scene->stillContent.get() : nullptr;
}

static Task LoadTimeline(QString group, QString name, PlayableDirector &director)
{
    const TextAsset file = co_await AtlasManagement::AASManager::Instance()->LoadAssetCoroutine<TextAsset>(group, name + u".json"_s);
    const auto asset = std::make_shared<std::shared_ptr<TimelineAsset>>();
    co_await InBackground([bytes = file.Bytes(), asset] { *asset = TimelineAsset::Read(bytes); });
    // Without one he stands still; the room is there all the same.
    director.playableAsset = *asset ? *asset : std::make_shared<TimelineAsset>();
}

Task TimelineTimeController::LoadRoom(int number)
{
    const RoomThings &all = RoomThings::Of(number);
    co_await LoadTimeline(all.group, all.petTimeline, pets);
    co_await LoadTimeline(all.group, all.hisTimeline, his);
    playableDirectors = {&pets, &his};
    QObject *still = StillContent();
    static constexpr int LongestAtOnce = 15; // milliseconds
    QElapsedTimer busy;
    busy.start();
    for (const RoomThings::Thing &one : all.things) {
        if (busy.elapsed() > LongestAtOnce) {
            co_await NextFrame();
            busy.start();
        }
        const QString model = QLatin1StringView(one.model);
        QObject *place = *one.place && still ? still->findChild<QObject *>(QLatin1StringView(one.place)) : assetsContent.get();
        QObject *thing = Create(model, place);
        things[QLatin1StringView(one.role)] = thing;
        if (!thing || !one.inFront) continue;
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
    his.Stop();
    pets.Stop();
    assetsloaded = true;
}

void TimelineTimeController::Bind(PlayableDirector &director, const std::vector<std::pair<const char *, const char *>> &tracks)
{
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

Task TimelineTimeController::PlayFromTheBeginning()
{
    co_await StartPlayingSceldure(List().empty() ? nullptr : &List().front(), PetList().empty() ? nullptr : &PetList().front());
}

Task TimelineTimeController::StartPlayingSceldure(FrameNumbers *fn, FrameNumbers *pet_fn)
{
    const auto first = Trim(fn), petFirst = Trim(pet_fn); // the lists may be filled anew while this waits
    if (!playableDirectors[1] || !playableDirectors[0]) co_await Until([this] { return playableDirectors[1] && playableDirectors[0]; });
    his.Stop();
    pets.Stop();
    const auto begin = [](PlayableDirector &director, const FrameNumbers &segment, MarkerReceiver &receiver) {
        director.playableAsset->DeleteMarkers();
        director.playableAsset->AddMarker(director.playableAsset->At(float(segment.end_frame)));
        receiver.i = 1;
        director.SetTime(director.playableAsset->At(float(segment.start_frame)));
        director.Play();
    };
    if (first) willPlay = first->end_frame != 0;
    if (petFirst) willCatPlay = petFirst->end_frame != 0;
    if (!assetsloaded) co_await Until([this] { return assetsloaded; });
    if (first && first->end_frame) {
        Show(RoomThings::His, true);
        begin(his, *first, markers);
    } else if (first) {
        Show({"amorel", "amorel2"}, false);
    }
    if (petFirst) Show({"pet"}, petFirst->end_frame != 0);
    if (petFirst && petFirst->end_frame) begin(pets, *petFirst, catMarkers);
}

void TimelineTimeController::Play(PlayableDirector &director, float start, float end)
{
    const auto &asset = *director.playableAsset;
    director.SetTime(asset.At(TrimmedStart(start)));
    director.playableAsset->AddMarker(asset.At(TrimmedEnd(end)));
    director.Play();
}

void TimelineTimeController::PlayAmorelTimelineByFrame(float start, float end) { Play(his, start, end); }
void TimelineTimeController::PlayCatTimelineByFrame(float start, float end) { Play(pets, start, end); }

Task TimelineTimeController::StopAnimations(bool boy, bool pet)
{
    if (!assetsloaded) co_await Until([this] { return assetsloaded; });
    if (boy) {
        his.Stop();
        willPlay = false;
        Show(RoomThings::His, false);
        Show({"amorel2"}, false);
    }
    if (pet) {
        pets.Stop();
        willCatPlay = false;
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
    const auto *player = RoomPlayer::Instance();
    const bool seen = !player || !player->covered || drawn < First;
    RoomStage::Get().SetSeen(seen);
    if (!seen) {
        unseen += float(seconds);
        frames = pictures = 0;
        return;
    }
    RoomStage::Get().Move(seconds);
    // While a picture is being drawn, changing anything would make the game wait for it.
    static constexpr int Some = 90;
    if (++frames == Some) {
        if (pictures < Some * 2 / 3 && std::exchange(smoothEdges, false)) emit partChanged();
        frames = pictures = 0;
    }
    if (drawing)
        late = true;
    else
        Draw();
}

void TimelineTimeController::Draw()
{
    late = false;
    drawing = true;
    ++pictures;
    drawn += SceneLoadedFlag;
    if (his.IsPlaying()) his.Evaluate();
    if (pets.IsPlaying()) pets.Evaluate();
    for (const auto &[thing, twin] : twins)
        if (thing && twin) twin->setProperty("visible", thing->property("visible"));
    if (SceneLoadedFlag) FollowHim(float(FrameLoop::Get().DeltaTime()) + std::exchange(unseen, 0));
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
        QObject *present = Create(object.row->object_tag, StillContent());
        if (!present) continue;
        if (object.position) present->setProperty("position", *object.position);
        if (object.rotation) present->setProperty("rotation", object.Turned(present->property("rotation").value<QQuaternion>()));
        presents.push_back(present);
    }
    drawn = 0;
    co_await EndOfFrame();
}

TimelineTimeController::~TimelineTimeController() { RoomStage::LetGoOfPictures(this); }
} // namespace Drov

#include "moc_TimelineTimeController.cpp"
