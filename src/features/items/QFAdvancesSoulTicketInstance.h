#pragma once

#include "data/QFElementSO.h"
#include "data/schema/TicketRows.h"
#include "player/GoodsRows.h"

namespace gh {

// A scroll that yields souls.
class QFAdvancesSoulTicketInstance : public QFElementSO {
public:
    const TicketAdvancesSoul* RSC() const { return FindGoodsRow(&GhRSC::ticket_advances_soul, rsc_id); }
};

}  // namespace gh
