#pragma once
// The boyfriend's day, his room, and what the pet camera offers.
#include "masterdata/MasterData.h"
#include "records/endpoints/PetCamera.h"
#include <QQuaternion>
#include <QTime>
#include <QVector3D>

namespace Drov::RoomRules {

// ---- his day

// He has neither work nor school: at the weekend, and from the last day of the year to the third of the next.
bool RestsOn(QDate day);
// What he does at this time, by the clock in Japan; none when the tables have a gap. Of several rows for the same hours each has its
// day; a row whose condition is a date ("12-31") comes before those of the week.
const Mst_boyfriend_schedules *CurrentSlot(const MasterData &master, int boyfriendId, int64_t now);
// The slot as the boyfriend information shows it: of several rows with the id the last one counts there.
const Mst_boyfriend_schedules *ShownSlot(const MasterData &master, int slotId);
// Asleep, at work or in class he cannot: he answers later, begins nothing, and does not count as there.
bool CanAnswer(const Mst_boyfriend_schedules &slot);

// ---- motions

enum class Actor { Boyfriend, Pet };
// The slots whose demos the preview can play.
std::vector<const Mst_boyfriend_schedules *> SlotsWithDemo(const MasterData &master, int boyfriendId);
std::optional<int> DemoOf(const Mst_boyfriend_schedules &slot, Actor actor, bool openedFromHome);
// The segments in order of play. The last one is always the empty one, which ends the sequence.
std::vector<Api::DefinitionCharaTimeline> Segments(const MasterData &master, int boyfriendId, Actor actor, int demoId);

// ---- objects in the room

struct PlacedObject {
    const Mst_room_objects *row;
    std::optional<QVector3D> position; // without one the template's own place stays
    std::optional<QVector3D> rotation; // x, y and z of the quaternion; w is the template's
    // The template's rotation with these parts in it, ready for the scene.
    QQuaternion Turned(const QQuaternion &own) const;
};
// `names` are those of "/pet/cameracheck"; a name listed twice is placed twice.
std::vector<PlacedObject> Objects(const MasterData &master, int boyfriendId, const Array<QString> &names);

// ---- pictures for the AR camera; assets of "2DBoyfriendImages", names without ".png"

std::vector<const Mst_ar_materials *> ArMaterials(const MasterData &master, int boyfriendId);
QString ArThumbnail(const QString &imageName);
// The picture of the AR tutorial; empty when he has none at all.
QString ArTutorialPicture(const MasterData &master, int boyfriendId);

// ---- times of day in Ibe's room

enum class TimeOfDay { EarlyMorning, Morning, Day, Evening, Night };
struct Season {
    QTime earlyMorning, morning, day, evening, night;
    TimeOfDay At(QTime clock) const;
};
// None when the month has no row or a time does not read: the room then stays at day.
std::optional<Season> SeasonOf(const MasterData &master, int month);

// ---- opening the camera; the seconds that are granted come from the server

struct ViewingOffer {
    bool isFree = false; // a free view; otherwise love, and an ad while `adsLeft` is above 0
    int freeLeft = 0;
    int adsLeft = 0;
};
ViewingOffer OfferOf(const Mst_subscriptions &limits, const Api::PetCameraFreecheckResponseData &reply);

} // namespace Drov::RoomRules
