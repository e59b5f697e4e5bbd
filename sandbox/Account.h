#pragma once
// What several calls need of an account.
#include "sandbox/Server.h"

namespace Sandbox {

// Takes the price or refuses the call. Of all calls that cost something this is the only way to charge.
void Pay(int32_t &balance, int32_t price);

// The boyfriend of this row, with his room; new ones come with what costs nothing.
BoyfriendState &Meet(Session &session, const Drov::Mst_boyfriends &row);
void SetAnswer(Session &session, BoyfriendState &boyfriend, int questionId, const QString &answer);
Api::DefinitionUser UserOf(const PlayerState &player);
bool IsForbidden(const QString &text);

Api::DefinitionBoyfriend Shown(Session &session, BoyfriendState &boyfriend);
Array<Api::DefinitionBoyfriendList> ListOfBoyfriends(const PlayerState &player);
// fine, cloudy, rain or snow
QString WeatherNow(Session &session);

} // namespace Sandbox
