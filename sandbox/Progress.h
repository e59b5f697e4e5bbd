#pragma once
// What follows from something that the player did: missions advance, trophies and secrets open, presents arrive.
#include "sandbox/Server.h"

namespace Sandbox {

// Why a present came; the app has a text for each.
enum class Remark {
    Operator = 0,
    LoginBonus = 1,
    Mission = 2,
    EventMission = 3,
    Trophy = 4,
    Anniversary = 5,
    Secret = 6,
    Gift = 7,
    Share = 8,
    FromOru = 12,
    FromIbe = 13
};

namespace Progress {

// She did something with the boyfriend she is with. `what` is a word of the missions ("vuro", "stamp", "itemuse" ...),
// or a story as "main_story 1 2": kind, chapter, episode.
void Did(Session &session, const QString &what, int times = 1);
int Times(const BoyfriendState &boyfriend, const QString &what);

// Whether a condition of the tables holds with this boyfriend.
bool Holds(Session &session, const BoyfriendState &boyfriend, const Drov::Mst_unlocks &unlock);
// The same by its id; 0 is no condition.
bool Opens(Session &session, const BoyfriendState &boyfriend, int unlockId);
Array<Api::DefinitionUnlock> Unlocks(Session &session);
Array<Api::DefinitionTrophy> Trophies(Session &session);

// Whether a story is there to be read. Without its chapter it is only announced, whatever its date.
bool HasBegun(const Session &session, const QString &startAt, const QString &chapter);

// The missions of the day, chosen at its first call.
void PrepareMissions(Session &session);
// The steps of the events that are on.
Array<Api::DefinitionTblMissionEvent> EventMissions(const Session &session);
// Opens the trophies and secrets whose condition now holds.
void Review(Session &session);

PresentState &GivePresent(Session &session, int rewardId, Remark remark);
bool HasRoom(Session &session, int itemId, int number);
// Whether she can hold all of a bundle.
bool Fits(Session &session, int rewardId);
// Puts the lines of a bundle into balances and items.
void Receive(Session &session, int rewardId);
void AddItem(Session &session, int itemId, int number);
// Uses one up and tells what is left; refuses when there is none.
Api::DefinitionItem Use(Session &session, int itemId);
// He likes her a little more.
void Like(Session &session, BoyfriendState &boyfriend, int points);

} // namespace Progress
} // namespace Sandbox
