#pragma once
// Pages that explain a feature, hints on loading screens, and texts to share.
#include "common/Enums.h"
#include "masterdata/MasterData.h"

namespace Drov::TipRules {

// None for a step that has no pages.
std::vector<const Mst_tutorials *> Pages(const MasterData &master, Enums::TutorialStep step);

// Another tip than the last one where there is more than one; -1 when there is none and the text stays empty.
// `random` is any number.
int NextTip(const MasterData &master, int last, uint32_t random);
// What the names of a tip's frames contain.
QString TipFrames(int boyfriendId, int tip);

// Empty when nothing was written for it.
QString ShareText(const MasterData &master, Enums::SocialType channel);

} // namespace Drov::TipRules
