#pragma once

#include <cstdint>

#include "data/schema/ShopRows.h"

namespace gh::StandIn {

// In the shop and the markets: the present period, after which all can be bought anew. Times are UTC.
struct Period {
    int64_t open = 0, close = 0;

    bool IsNow(int64_t now) const { return open <= now && now < close; }
};

Period PeriodOf(Package::PeriodType type, int64_t now);

}  // namespace gh::StandIn
