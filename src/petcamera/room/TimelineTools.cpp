// What RoomTools.qml plays by hand.
#include "masterdata/MasterDataDeserializer.h"
#include "masterdata/rules/RoomRules.h"
#include "petcamera/room/RoomThings.h"
#include "petcamera/room/TimelineTimeController.h"

using namespace Qt::StringLiterals;

namespace Drov {
// Each name ends in a space and the slot's id, which is the part that StartDebugMode reads back.
QStringList TimelineTimeController::DemoSchedules(int boyfriend) const
{
    QStringList names;
    for (const auto *slot : RoomRules::SlotsWithDemo(MasterDataDeserializer::Instance(), boyfriend))
        names << u"行動 "_s + QString::number(slot->id);
    return names;
}

void TimelineTimeController::StartDebugMode(int boyfriend, const QStringList &schedules, bool fromHome)
{
    const auto &master = MasterDataDeserializer::Instance();
    FrameList lists[2];
    // Only what follows the last space counts, and a name whose id is not found is passed over.
    // Segments are lined up in the order of the names, his in lists[0] and the pet's in lists[1].
    // One with end 0 is left out; the others stop two frames early, so an end of 200 becomes 198.
    for (const QString &name : schedules) {
        const auto *slot = master.mst_boyfriend_schedules.Find(name.section(u' ', -1).toInt());
        if (!slot) continue;
        for (const auto actor : {RoomRules::Actor::Boyfriend, RoomRules::Actor::Pet})
            if (const auto demo = RoomRules::DemoOf(*slot, actor, fromHome))
                for (const auto &part : RoomRules::Segments(master, boyfriend, actor, *demo))
                    if (part.end) lists[int(actor)].push_back({0, part.start, part.end - 2});
    }
    for (FrameList &list : lists) list.push_back({});
    auto *player = RoomPlayer::Instance();
    // If the player shows someone else's room, the task is started on the player and takes its own
    // copies of the lists.
    if (player && player->_scene_amorel_num != boyfriend) {
        player->Start(
            [player, boyfriend, his = lists[0], pets = lists[1]]() -> Task { co_await player->IShowAmorelScene(boyfriend, his, pets); });
        return;
    }
    demoModeBool = true;
    frame_numbers = lists[0];
    pet_frame_numbers = lists[1];
    Start([this]() -> Task { co_await PlayFromTheBeginning(); });
}

void TimelineTimeController::StartDebug(const QStringList &hisFrames, const QStringList &petFrames)
{
    DDebugOnButton = true;
    Start([this, all = std::array{hisFrames, petFrames}]() -> Task {
        co_await StopAnimations(true, true);
        MarkerReceiver *receivers[] = {&markers, &catMarkers};
        for (size_t side = 0; side < 2; ++side) {
            const QStringList &frames = all[side];
            // A side without a full pair, or with an empty first field, stays stopped.
            if (frames.size() < 2 || frames[0].isEmpty()) continue;
            auto &receiver = *receivers[side];
            receiver.framesList.clear();
            // An entry without a partner is dropped: five entries make two pairs.
            for (qsizetype i = 0; i + 1 < frames.size(); i += 2) receiver.framesList.push_back({frames[i], frames[i + 1]});
            PlayableDirector &director = side ? pets : his;
            Show(side ? std::vector<const char *>{"pet"} : RoomThings::His, true);
            // The first pair is set up by hand, with a single marker at its TTT2 and the time at
            // its TTT1. That is why the receiver goes on with index 1.
            director.playableAsset->DeleteMarkers();
            director.playableAsset->AddMarker(director.playableAsset->At(receiver.framesList[0].TTT2()));
            director.SetTime(director.playableAsset->At(receiver.framesList[0].TTT1()));
            director.Play();
            receiver.i = 1;
        }
    });
}
} // namespace Drov
