#pragma once

#include <cstdint>

#include "data/schema/ShopRows.h"

namespace gh {
struct StandInExchange;
}

namespace gh::StandIn {

// Counts what Chinese players may do only so often a day, and refuses what is too much. The reply tells the new count.
//
//     CountUse(exchange, VoradSummonLimit::ACTION_TYPE::EQUIPMENT_POWERUP);
void CountUse(StandInExchange& exchange, VoradSummonLimit::ACTION_TYPE action, int32_t rscId = 0, int64_t times = 1);

}  // namespace gh::StandIn
