#pragma once
// What several calls need of an account.
#include "sandbox/Server.h"

namespace Sandbox {

// Takes the price or refuses the call. Of all calls that cost something this is the only way to charge.
void Pay(int32_t &balance, int32_t price);

// The boyfriend of this row, with his room; new ones come with what costs nothing.
BoyfriendState &Meet(Session &session, const Drov::Mst_boyfriends &row);
void SetAnswer(Session &session, BoyfriendState &boyfriend, int questionId, const QString &answer);
Api::DefinitionUser UserOf(const Session &session);
bool IsForbidden(const QString &text);

Api::DefinitionBoyfriend Shown(Session &session, BoyfriendState &boyfriend);
Array<Api::DefinitionBoyfriendList> ListOfBoyfriends(const Session &session);
// fine, cloudy, rain or snow
QString WeatherNow(Session &session);
// His camera comes with the story that tells of it.
int32_t CameraUnlock(const Session &session);

// What she has not seen yet, for the marks at home. The list of notices is known by a mark that changes with it.
int32_t NewsNow(const Session &session);
bool HasNewGoods(Session &session);
int NewStories(Session &session);

} // namespace Sandbox
