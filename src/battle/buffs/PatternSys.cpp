#include "battle/buffs/PatternSys.h"

#include "app/Game.h"
#include "data/schema/GhRSC.h"

namespace gh {

const Pattern* PatternSys::GetRSC(int32_t rscId) {
    return Game::RSC().pattern->dic.Find(rscId);
}

}  // namespace gh
