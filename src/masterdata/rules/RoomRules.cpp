/*
 * Works out what the room shows: the boyfriend's current slot, the animation segments for him or
 * his pet, the placed objects, the AR pictures, the time of day and the pet camera offer. A slot
 * comes from CurrentSlot by the clock or from ShownSlot by its id; DemoOf takes the demo number
 * from it, and Segments turns that number into timeline segments. Table texts that can't be read
 * give none or are skipped. The functions keep no state, and the slots and objects they return
 * point into the tables.
 */
#include "masterdata/rules/RoomRules.h"
#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "masterdata/rules/Join.h"
#include "masterdata/rules/Names.h"

using namespace Qt::StringLiterals;

namespace Drov::RoomRules {

namespace {
std::optional<int> Whole(const QString &text)
{
    bool ok = false;
    const int number = text.toInt(&ok);
    return ok ? std::optional(number) : std::nullopt;
}

std::optional<QVector3D> Three(const QString &text)
{
    const QStringList parts = text.split(u',');
    if (parts.size() < 3) return {};
    QVector3D numbers;
    for (int i = 0; i < 3; ++i) {
        bool ok = false;
        numbers[i] = parts[i].trimmed().toFloat(&ok);
        // The text may hold "nan" or "inf", which toFloat accepts, so finiteness is checked
        // separately. Parts after the third are ignored.
        if (!ok || !qIsFinite(numbers[i])) return {};
    }
    return numbers;
}

std::vector<Api::DefinitionCharaTimeline> Resolve(const Table<Mst_charademos> &demos, const Table<Mst_timelines> &timelines, int demoId)
{
    std::vector<Api::DefinitionCharaTimeline> segments;
    for (auto *demo : demos.All(&Mst_charademos::id, demoId)) {
        for (const QString &element : demo->timeline_number.split(u',')) {
            const auto id = Whole(element);
            // Only the plain spelling of a number counts: "7" is used, while "07" and " 7" are
            // skipped although both would convert.
            if (!id || QString::number(*id) != element) continue;
            if (*id == 0)
                segments.push_back({});
            else if (auto *row = timelines.Find(*id))
                segments.push_back({row->id, row->start, row->end});
        }
    }
    // The list never comes back empty, and a last segment whose end isn't 0 is followed by a
    // default one. For "3,07" that means row 3, then the default segment if row 3 has an end.
    if (segments.empty() || segments.back().end != 0) segments.push_back({});
    return segments;
}
} // namespace

bool RestsOn(QDate day)
{
    // Month and day as one number: 31 December is 1231, and 1 to 3 January are 101 to 103, the
    // lowest of the year. Days of the week above 5 are Saturday and Sunday.
    const int date = day.month() * 100 + day.day();
    return day.dayOfWeek() > 5 || date == 1231 || date <= 103;
}

const Mst_boyfriend_schedules *CurrentSlot(const MasterData &master, int boyfriendId, int64_t now)
{
    const QDateTime clock = Etc::UnixTimeStampToJpDateTimeObj(now);
    const QString time = clock.toString(u"HH:mm:ss"_s);
    const auto on = [&](const QString &condition) {
        return master.mst_boyfriend_schedules.All([&](auto &row) {
            // Texts of the form "HH:mm:ss" sort like the times themselves. The start belongs to
            // the slot and the end doesn't, so at 12:00:00 a slot ending then is over. A row can't
            // span midnight, because its start must be below its end.
            return row.mst_boyfriend_id == boyfriendId && row.condition == condition && row.start_at <= time && time < row.end_at;
        });
    };
    auto slots_ = on(clock.toString(u"MM-dd"_s)); // what he does on this day only
    if (slots_.empty()) slots_ = on(RestsOn(clock.date()) ? u"holiday"_s : u"weekday"_s);
    // When several rows fit, the day number chooses, so the pick holds for the whole calendar day
    // and moves on the next: two rows alternate daily. The underscore is needed because `slots` is
    // a Qt macro.
    return slots_.empty() ? nullptr : slots_[size_t(clock.date().toJulianDay()) % slots_.size()];
}

const Mst_boyfriend_schedules *ShownSlot(const MasterData &master, int slotId)
{
    const auto slots_ = master.mst_boyfriend_schedules.All(&Mst_boyfriend_schedules::id, slotId);
    // Several rows may share an id; the last one counts.
    return slots_.empty() ? nullptr : slots_.back();
}

// The column is named for the opposite of what it says.
bool CanAnswer(const Mst_boyfriend_schedules &slot) { return slot.is_incapacitated != 0; }

std::vector<const Mst_boyfriend_schedules *> SlotsWithDemo(const MasterData &master, int boyfriendId)
{
    return master.mst_boyfriend_schedules.All(
        [&](auto &slot) { return slot.mst_boyfriend_id == boyfriendId && !slot.chara_demo_number.isNull(); });
}

std::optional<int> DemoOf(const Mst_boyfriend_schedules &slot, Actor actor, bool openedFromHome)
{
    if (actor == Actor::Pet) return Whole(slot.pet_chara_demo_number);
    // His columns may list several demos, and the first is taken: "12,15" gives 12. The pet's
    // column is read whole and doesn't depend on where the room was opened from.
    return Whole((openedFromHome ? slot.chara_demo_number : slot.return_chara_demo_number).section(u',', 0, 0));
}

std::vector<Api::DefinitionCharaTimeline> Segments(const MasterData &master, int boyfriendId, Actor actor, int demoId)
{
    const bool isHim = actor == Actor::Boyfriend;
    if (boyfriendId == GlobalVariables::OruBfId) {
        return isHim ? Resolve(master.mst_oru_charademos, master.mst_oru_timelines, demoId)
                     : Resolve(master.mst_cat_charademos, master.mst_cat_timelines, demoId);
    }
    return isHim ? Resolve(master.mst_ibe_charademos, master.mst_ibe_timelines, demoId)
                 : Resolve(master.mst_chinchilla_charademos, master.mst_chinchilla_timelines, demoId);
}

QQuaternion PlacedObject::Turned(const QQuaternion &own) const
{
    if (!rotation) return own;
    // The column holds the vector part of a quaternion, not angles; the scalar stays the object's
    // own. A scalar of 1 with 0,1,0 has length √2, so it is normalized to about 0.707 and
    // 0,0.707,0. All zeros can't be normalized and leave the object as it was.
    const QQuaternion turned(own.scalar(), *rotation);
    return turned.isNull() ? own : turned.normalized();
}

std::vector<PlacedObject> Objects(const MasterData &master, int boyfriendId, const Array<QString> &names)
{
    std::vector<PlacedObject> objects;
    for (const QString &name : names) {
        for (auto *row : master.mst_room_objects.All(&Mst_room_objects::object_tag, name)) {
            if (row->mst_boyfriend_id == boyfriendId) objects.push_back({row, Three(row->position), Three(row->rotation)});
        }
    }
    return objects;
}

std::vector<const Mst_ar_materials *> ArMaterials(const MasterData &master, int boyfriendId)
{
    return SortedBy(master.mst_ar_materials.All(&Mst_ar_materials::mst_boyfriend_id, boyfriendId), &Mst_ar_materials::id);
}

// "ar_06" becomes "ar_thum_06". Every "ar" is replaced, so the name must contain it just once.
QString ArThumbnail(const QString &imageName) { return QString(imageName).replace(u"ar"_s, u"ar_thum"_s); }

QString ArTutorialPicture(const MasterData &master, int boyfriendId)
{
    const auto his = master.mst_ar_materials.All(&Mst_ar_materials::mst_boyfriend_id, boyfriendId);
    for (auto *material : his) {
        if (material->image_name.endsWith("06"_L1)) return material->image_name;
    }
    // Without a picture ending in "06" the first in table order stands in, and without materials
    // the name is empty.
    return his.empty() ? QString() : his.front()->image_name;
}

TimeOfDay Season::At(QTime clock) const
{
    // Night wraps around midnight, so it is tested from both sides before the rest. The later
    // tests rely on the five times ascending; each period includes its first moment.
    if (clock < earlyMorning || clock >= night) return TimeOfDay::Night;
    if (clock < morning) return TimeOfDay::EarlyMorning;
    if (clock < day) return TimeOfDay::Morning;
    return clock < evening ? TimeOfDay::Day : TimeOfDay::Evening;
}

std::optional<Season> SeasonOf(const MasterData &master, int month)
{
    const auto rows = master.mst_ibe_room_seasons.All(&Mst_ibe_room_seasons::month, month);
    if (rows.empty()) return {};
    const auto &row = *rows.back();
    const auto time = [](const QString &text) { return QTime::fromString(text, u"HH:mm:ss"_s); };
    const Season season{time(row.early_morning), time(row.morning), time(row.noon), time(row.evening), time(row.night)};
    // One unreadable time rejects the whole season, because At compares the times without checking
    // them.
    const bool reads = season.earlyMorning.isValid() && season.morning.isValid() && season.day.isValid() && season.evening.isValid() &&
                       season.night.isValid();
    return reads ? std::optional(season) : std::nullopt;
}

ViewingOffer OfferOf(const Mst_subscriptions &limits, const Api::PetCameraFreecheckResponseData &reply)
{
    const auto used = reply.free_viewing.value_or(Api::DefinitionPetcameraViewing());
    // A limit of 3 with 1 view used leaves 2; with 4 used it leaves 0, not -1. A free view needs
    // both this remainder and the reply's own flag, while views by ads are counted separately.
    const int freeLeft = std::max(limits.viewing_count - used.free_views_day_count, 0);
    return {reply.is_free_viewing && freeLeft > 0, freeLeft, std::max(limits.viewing_count_by_ads - used.video_ads_views_day_count, 0)};
}

} // namespace Drov::RoomRules
