#pragma once

#include <cstdint>

#include "app/Game.h"
#include "data/schema/BuffRows.h"
#include "data/schema/GhRSC.h"

namespace gh {

// Look-ups in the static data of the patterns, the effects that skills and buffs are made of.
class PatternSys {
public:
    static const Pattern* GetRSC(int32_t rscId) { return Game::RSC().pattern->dic.Find(rscId); }
};

}  // namespace gh
