#pragma once
// The time of day as the windows of his room show it, where his own day passes: everything else that shows them agrees.
#include "masterdata/rules/RoomRules.h"

namespace Drov {
RoomRules::TimeOfDay Daylight();
}
