// His day, the weather, the pet camera and the pet.
#include "common/Etc.h"
#include "common/GlobalVariables.h"
#include "masterdata/rules/ChatRules.h"
#include "masterdata/rules/JapanTime.h"
#include "masterdata/rules/RoomRules.h"
#include "records/endpoints/Boyfriend.h"
#include "records/endpoints/PetCamera.h"
#include "sandbox/Account.h"
#include "sandbox/Progress.h"
#include "sandbox/chat/Hours.h"
#include "sandbox/endpoints/Endpoints.h"

#include <QRandomGenerator>

#include <algorithm>

namespace Sandbox {
using namespace Qt::StringLiterals;
using Drov::RoomRules::Actor;

// Timelines are counted in frames, slots in seconds; Course and Motions convert between them with
// this.
static constexpr int FramesPerSecond = 30;

// Hours, dates and the slots of his day are read on Japan's clock, wherever the server stands.
static QDateTime JapanNow(const Session &session) { return Drov::Etc::UnixTimeStampToJpDateTimeObj(session.Now); }

// One side's way through a slot: what happens once, what repeats until the slot is over, and what ends it. Where nothing
// repeats, he leaves.
struct Course {
    using Stretches = std::vector<Api::DefinitionCharaTimeline>;
    // `after` is filled only once `loop` has something, so an empty `loop` means an empty `after`
    // as well, and all of the slot is in `before`.
    Stretches before, loop, after;

    // Stretches of 0 to 93 and 100 to 163 make 90 + 60 = 150 frames. None give 0, which Motions
    // relies on to tell that there is nothing to repeat.
    static int Frames(const Stretches &stretches)
    {
        static constexpr int Cut = 3; // the room leaves these out of each stretch
        int frames = 0;
        for (const auto &stretch : stretches) frames += stretch.end - stretch.start - Cut;
        return frames;
    }
    // Rounded down to whole seconds: 150 frames are 5 seconds, and so are 179.
    int Once() const { return Frames(before) / FramesPerSecond; } // seconds
};

// The demos of a slot one after the other; the last one tells what repeats.
static Course CourseOf(const Session &session, Actor actor, const QString &demos)
{
    const auto &tables = session.Master;
    const int boyfriend = session.Player.mst_boyfriend_id;
    // Anyone who is not Oru is served from the other pair of tables, so a third boyfriend would
    // need a choice of his own here.
    const bool isOru = boyfriend == GlobalVariables::OruBfId, isHim = actor == Actor::Boyfriend;
    const auto &table = isHim ? (isOru ? tables.mst_oru_charademos : tables.mst_ibe_charademos)
                              : (isOru ? tables.mst_cat_charademos : tables.mst_chinchilla_charademos);
    // Empty parts are skipped, so that an empty text gives an empty list and not one demo without
    // a number.
    const QStringList all = demos.split(u',', Qt::SkipEmptyParts);
    // Null for an empty list or an unknown demo. Then nothing repeats and every stretch ends up in
    // `before`.
    const auto *last = all.isEmpty() ? nullptr : table.Find(all.last().toInt());
    const QStringList repeated = last ? last->repeat_playback_timeline_number.split(u',', Qt::SkipEmptyParts) : QStringList();
    Course course;
    for (qsizetype i = 0; i < all.size(); ++i) {
        for (const auto &stretch : Drov::RoomRules::Segments(tables, boyfriend, actor, all[i].toInt())) {
            // A stretch that ends at 0 has nothing to play and would only take away from the sum
            // of frames.
            if (!stretch.end) continue;
            // Two stretches count as the same by timeline_id alone, whatever their start and end.
            const auto isSame = [&](const auto &other) { return other.timeline_id == stretch.timeline_id; };
            // Say the demos are "11,12", the last one repeats "7", and their stretches are 3 and
            // then 5, 7, 9. Then 3 and 5 come before, 7 is the loop and 9 comes after. A stretch
            // with a repeated id in an earlier demo is dropped, as is a second one of the same id
            // in the last. The ids are compared as text, so the table must hold them as plain
            // numbers.
            if (!repeated.contains(QString::number(stretch.timeline_id)))
                (course.loop.empty() ? course.before : course.after).push_back(stretch);
            else if (i + 1 == all.size() && std::ranges::none_of(course.loop, isSame))
                course.loop.push_back(stretch); // once: the phone plays each entry of this id as often as the loop
        }
    }
    return course;
}

// Turns a course into what the game plays: the three parts in a row, the ids that repeat, and how
// many rounds fill the `left` seconds. One template serves both replies, his and the pet's, which
// share these fields.
template<class Data> static Data Motions(const Course &course, int left)
{
    Data data{data.timeline.Empty(), data.loop_timeline_id.Empty(), 1};
    for (const auto *part : {&course.before, &course.loop, &course.after})
        for (const auto &stretch : *part) data.timeline.push_back(stretch);
    if (data.timeline.empty()) data.timeline.push_back({}); // an empty room
    for (const auto &stretch : course.loop) data.loop_timeline_id.push_back(stretch.timeline_id);
    static constexpr int Most = 5000;
    // Guards the division: without a loop, or with one that has no frames left after the cut, the
    // count stays 1.
    if (const int round = Course::Frames(course.loop); round > 0) {
        // What the loop has to fill, once the stretches played a single time are taken off. It may
        // be negative near the end of a slot.
        const int rest = left * FramesPerSecond - Course::Frames(course.before) - Course::Frames(course.after);
        // Rounded up, so that the loop does not stop before the slot does. With 60 seconds left,
        // 150 frames before, 60 after and a round of 200, the rest is 1590 and makes 8 rounds, or
        // 1600 frames. A negative rest still gives one round.
        data.play_count = std::clamp((rest + round - 1) / round, 1, Most);
    }
    return data;
}

static Api::BoyfriendScheduleResponseData Schedule(Session &session, const Api::BoyfriendScheduleRequest &request)
{
    Api::BoyfriendScheduleResponseData data;
    const auto *slot = Drov::RoomRules::CurrentSlot(session.Master, session.Player.mst_boyfriend_id, session.Now);
    if (!slot) throw Refusal{u"20003"_s, u"予定が見つかりません。"_s};
    // At least 5 seconds, so that a request at the very end of a slot still gets something to
    // play, and the game does not ask again at once.
    const int left = std::max(5, SecondsLeft(*slot, session.Now));
    // How far into the slot she comes in; it decides below whether the stretches that happen once
    // are already behind him.
    const int gone = QTime::fromString(slot->start_at, u"HH:mm:ss"_s).secsTo(JapanNow(session).time());
    static constexpr int Late = 45; // seconds by which the last round of the slot before may have delayed him
    static constexpr int Early = 3; // and by which he may be through with this one sooner than the clock

    Course his = CourseOf(session, Actor::Boyfriend, slot->chara_demo_number),
           pets = CourseOf(session, Actor::Pet, slot->pet_chara_demo_number);
    // If his stretches before take 40 seconds, they are over from second 37 when he leaves, but
    // only from second 82 when something repeats: 82 + 3 reaches 40 + 45. If he leaves and is
    // through, clearing `before` leaves nothing at all, and Motions sends its one blank entry.
    const bool leaves = his.loop.empty(), isOver = gone + Early >= his.Once() + (leaves ? 0 : Late);
    // She was just talking to him: he greets her, unless he is out.
    if (request.before_transition_type == "chat"_L1 && !(leaves && isOver))
        his = CourseOf(session, Actor::Boyfriend, slot->return_chara_demo_number);
    else if (isOver)
        his.before.clear();
    // The pet gets the same delay but no head start, and it is judged by its own stretches: with
    // 40 seconds of them they are dropped from second 85. No greeting changes its course.
    if (gone >= pets.Once() + Late) pets.before.clear();
    // Counted only now, after the parts already over are gone, so that the rounds of the loop fill
    // their time too.
    data.boyfriend = Motions<Api::BoyfriendScheduleResponseDataBoyfriend>(his, left);
    data.pet = Motions<Api::BoyfriendScheduleResponseDataPet>(pets, left);
    data.remaining_seconds = left;
    data.mst_boyfriend_schedule_id = slot->id;
    return data;
}

// The same for everybody, and the same whenever it is asked for.
static Api::BoyfriendWeatherResponseData Weather(Session &session)
{
    const QDateTime now = JapanNow(session);
    // 0 is the morning from 6, 1 the afternoon from 12, 2 the night from 18 until 6. The number
    // picks from `times` below and is part of the seed.
    const int hour = now.time().hour(), period = hour < 6 || hour >= 18 ? 2 : hour < 12 ? 0 : 1;
    // The same seed gives the same number, so nothing need be stored. Three periods a day keep the
    // seeds apart: day 100 has 300, 301 and 302, day 101 starts at 303. The date changes at
    // midnight, so the hours before 6 are drawn with the new day's seed.
    const int luck = QRandomGenerator(quint32(now.date().toJulianDay() * 3 + period)).bounded(10);
    const bool winter = now.date().month() == 12 || now.date().month() <= 2;
    static const QString times[] = {u"0602"_s, u"1202"_s, u"1802"_s};
    // Of the ten numbers 0 to 4 are fine, 5 to 7 cloudy, and 8 and 9 rain, or snow from December
    // to February.
    return {times[period], luck < 5 ? u"fine"_s : luck < 8 ? u"cloudy"_s : winter ? u"snow"_s : u"rain"_s};
}

// Today's viewing record in the player's state, to be changed through the reference. It has to be
// fetched through here: the counts start anew on the first call of a day, as no other code in this
// file clears them.
static Api::DefinitionPetcameraViewing &Viewing(Session &session)
{
    auto &viewing = session.Player.viewing;
    const QString today = QString::number(session.Today());
    // The date is kept as text, so the day is compared as text. Assigning the whole record sets
    // its four numbers to 0 together with the new date.
    if (viewing.viewing_date != today) viewing = {0, 0, 0, 0, today};
    return viewing;
}

QString WeatherNow(Session &session) { return Weather(session).weather; }

// The unlock that belongs to the side story which adds a function for the current boyfriend. The
// first such story counts; without one it is 0.
int32_t CameraUnlock(const Session &session)
{
    for (const auto &story : session.Tables->Stories().mst_sub_stories)
        if (story.event_category == "add_function"_L1 && story.mst_boyfriend_id == session.Player.mst_boyfriend_id)
            return story.mst_unlock_id;
    return 0;
}

static bool IsCameraOpen(Session &session) { return Progress::Opens(session, session.Active(), CameraUnlock(session)); }

// The limits that go with her present status. Whoever calls this refuses the whole request if
// there are none, so it comes before anything is changed.
static const Drov::Mst_subscriptions &Limits(Session &session)
{
    if (const auto *limits = Drov::ChatRules::Limits(session.Master, session.Status())) return *limits;
    throw Refusal{u"20003"_s, u"現在ご利用いただけません。"_s};
}

// `type`: 0 free, 1 for an ad, 2 for paid love, 3 for free love, others ask what an earlier request brought. Gives no time
// when it cannot be had.
static Api::PetCameraViewingStartResponseData StartViewing(Session &session, const Api::PetCameraViewingStartRequest &request)
{
    const auto &limits = Limits(session);
    auto &viewing = Viewing(session);
    auto &player = session.Player;
    auto &boyfriend = session.Active();
    // The same request sent again gets the time it was granted, and is neither counted nor paid
    // twice. Only the last granted request is remembered, and one without an id is always taken as
    // new.
    if (!request.request_id.isEmpty() && request.request_id == boyfriend.viewing_request)
        return {!Drov::ChatRules::IsUnlimited(limits), boyfriend.viewing_granted};
    int seconds = 0;
    // A later call would overwrite `seconds`, but a request has one type, so at most one of the
    // four lines below calls this. The camera's unlock is looked at only if the count or the price
    // allows the viewing.
    const auto grant = [&](bool may, int length) { seconds = may && IsCameraOpen(session) ? length : 0; };
    if (request.type == 0) grant(viewing.free_views_day_count < limits.viewing_count, limits.viewing_second);
    if (request.type == 1) grant(viewing.video_ads_views_day_count < limits.viewing_count_by_ads, limits.viewing_second_by_ads);
    // The balance is compared here, so that the payment further down finds enough. Too little love
    // gives 0 seconds rather than a refusal.
    if (request.type == 2) grant(player.love >= limits.viewing_price_by_love, limits.viewing_second_by_love);
    if (request.type == 3) grant(player.free_love >= limits.viewing_price_by_free_love, limits.viewing_second_by_free_love);
    // Counting, paying and remembering hang on this one test: a viewing that was not given costs
    // nothing and uses up none of the day's views.
    if (seconds > 0) {
        // The comparison adds 1 or 0, so only the count of the type asked for goes up.
        viewing.free_views_day_count += request.type == 0;
        viewing.video_ads_views_day_count += request.type == 1;
        if (request.type == 2) Pay(player.love, limits.viewing_price_by_love);
        if (request.type == 3) Pay(player.free_love, limits.viewing_price_by_free_love);
        viewing.type = request.type;
        viewing.viewing_second = seconds;
        // Id and time are written together, as the check at the top answers a repeated request
        // from both.
        boyfriend.viewing_request = request.request_id;
        boyfriend.viewing_granted = seconds;
    }
    return {!Drov::ChatRules::IsUnlimited(limits), seconds};
}

static void AddPetCamera(Server &server)
{
    server.On<Api::PetCameracheckRequest>([](Session &session, const Api::PetCameracheckRequest &) {
        const auto &boyfriend = session.Active();
        Api::PetCameracheckResponseData data{IsCameraOpen(session), session.Status(), CameraUnlock(session),
                                             !Drov::ChatRules::IsUnlimited(Limits(session)), Viewing(session)};
        data.room_object = data.room_object.Empty();
        for (const auto &object : session.Master.mst_room_objects) {
            // An object without an item belongs to the room from the start. Any other needs its
            // item to have been recorded with him: for item 12 the key is "item 12".
            const bool stands = !object.mst_item_id || Progress::Times(boyfriend, u"item %1"_s.arg(object.mst_item_id));
            if (object.mst_boyfriend_id == boyfriend.mst_boyfriend_id && stands &&
                Drov::JapanTime::IsWithin(object.start_date, object.end_date, session.Now))
                data.room_object.push_back(object.object_tag);
        }
        // Told by the weather of this moment; snow does not count.
        if (Weather(session).weather == "rain"_L1) Progress::Did(session, u"rain_visit"_s);
        return data;
    });

    server.On<Api::PetCameraFreecheckRequest>([](Session &session, const Api::PetCameraFreecheckRequest &) {
        const auto &limits = Limits(session);
        // A copy, so the type set below is for the reply only. The new day that Viewing may have
        // begun is kept in the player's state all the same.
        auto viewing = Viewing(session);
        viewing.type = 0;
        return Api::PetCameraFreecheckResponseData{!Drov::ChatRules::IsUnlimited(limits),
                                                   viewing.free_views_day_count < limits.viewing_count, viewing};
    });

    server.On<Api::PetCameraViewingStartRequest>(StartViewing);

    server.On<Api::PetCameraShootRequest>([](Session &session, const Api::PetCameraShootRequest &) {
        // The picture itself is not stored here; the reply only brings the trophies and unlocks
        // that are due.
        return Api::PetCameraShootResponseData{Progress::Trophies(session), Progress::Unlocks(session)};
    });
}

static void AddPet(Server &server)
{
    server.On<Api::PetFoodListRequest>([](Session &session, const Api::PetFoodListRequest &) {
        Api::PetFoodListResponseData data{data.cat_food.Empty(), data.cc_food.Empty()};
        for (const auto &owned : session.Player.items) {
            // Items the tables do not know are left out, as are those of any other type. One food
            // goes into one list, since it has one type.
            const auto *item = session.Master.mst_items.Find(owned.mst_item_id);
            if (item && item->type == "cat_food"_L1) data.cat_food.push_back(owned);
            if (item && item->type == "cc_food"_L1) data.cc_food.push_back(owned);
        }
        return data;
    });

    server.On<Api::PetFoodUseRequest>([](Session &session, const Api::PetFoodUseRequest &request) {
        auto &boyfriend = session.Active();
        const auto *pet = session.Master.mst_pets.First(&Drov::Mst_pets::mst_boyfriend_id, boyfriend.mst_boyfriend_id);
        const auto *food = session.Master.mst_items.Find(request.mst_item_id);
        // Checked before Use, so a food that is not for this pet is not taken from her.
        if (!pet || !food || food->type != pet->petfood_type) throw Refusal{u"20003"_s, u"このごはんは食べられません。"_s};
        const auto left = Progress::Use(session, food->id);
        Progress::Like(session, boyfriend, food->add_favor_level);
        // Recorded before the reply is built, which asks Times for the same key.
        Progress::Did(session, u"petitemuse"_s);
        // `boyfriend` is a reference, so the levels sent here are those after Like.
        return Api::PetFoodUseResponseData{Api::DefinitionPet{pet->id, pet->name, 100, JapanNow(session).toString(u"yyyy-MM-dd HH:mm:ss"_s),
                                                              Progress::Times(boyfriend, u"petitemuse"_s)},
                                           left, Progress::Trophies(session), Progress::Unlocks(session),
                                           Api::PetFoodUseResponseDataUser{boyfriend.favor_level, boyfriend.possessive_level}};
    });
}

void AddRoom(Server &server)
{
    server.On<Api::BoyfriendConditionRequest>([](Session &session, const Api::BoyfriendConditionRequest &) {
        const auto *slot = Drov::RoomRules::CurrentSlot(session.Master, session.Player.mst_boyfriend_id, session.Now);
        // No slot is answered with 0 here, while Schedule refuses.
        return Api::BoyfriendConditionResponseData{slot ? slot->id : 0};
    });
    server.On<Api::BoyfriendScheduleRequest>(Schedule);
    server.On<Api::BoyfriendWeatherRequest>([](Session &session, const Api::BoyfriendWeatherRequest &) { return Weather(session); });
    AddPetCamera(server);
    AddPet(server);
}

} // namespace Sandbox
