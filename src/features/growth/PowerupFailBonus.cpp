#include "features/growth/PowerupFailBonus.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GrowthRows.h"

namespace gh {

int32_t PowerupFailBonus(int32_t targetQuality, int32_t materialQuality) {
    const auto& rates = Game::RSC().unit_powerup_rate->list;
    const int32_t gap = std::clamp(targetQuality - materialQuality, 0, static_cast<int32_t>(rates.size()) - 1);
    return rates[gap].sub.at(materialQuality - 1);
}

}  // namespace gh
