#pragma once

#include "data/AbstractDB.h"
#include "engine/base/PerRun.h"

namespace gh {

// The player's tickets.
class TicketDB : public AbstractDB {
public:
    enum class SubDB { Base, Max };

    static TicketDB& Instance() { return PerRun<TicketDB>(); }

    TicketDB();
};

}  // namespace gh
