#pragma once
// The features' own managers, which live as long as the game.
#include "startup/Game.h"

namespace Drov {
inline void AddFeatures(Game &) {}
} // namespace Drov
