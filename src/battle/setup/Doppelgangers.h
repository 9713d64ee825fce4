#pragma once

#include <cstdint>

namespace gh {

struct AwakenedSkill;

// The first wave of the hero-advance dungeon: copies of the player's party, without its gear.
namespace Doppelgangers {

const AwakenedSkill* FloorSkill();  // What each has on the current floor; none on a floor without one.
void ReplaceFirstWave();

}  // namespace Doppelgangers

}  // namespace gh
