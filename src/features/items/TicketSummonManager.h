#pragma once

#include "engine/base/Pending.h"

namespace gh {

// Shows one after another what used tickets have brought.
class TicketSummonManager {
public:
    TicketSummonManager() { Pending("TicketSummonManager::TicketSummonManager"); }
};

}  // namespace gh
