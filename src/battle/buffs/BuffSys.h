#pragma once

#include <cstdint>

#include "app/Game.h"
#include "data/schema/BuffRows.h"
#include "data/schema/GhRSC.h"

namespace gh {

// Look-ups in the buffs' static data.
class BuffSys {
public:
    static const Buff* GetRSC(int32_t rscId) { return Game::RSC().buff->dic.Find(rscId); }
};

}  // namespace gh
