#pragma once

#include "data/QFElementSO.h"
#include "data/schema/TicketRows.h"
#include "player/GoodsRows.h"

namespace gh {

// A scroll that makes a jewel.
class QFJewelTicketInstance : public QFElementSO {
public:
    const TicketJewel* RSC() const { return FindGoodsRow(&GhRSC::ticket_jewel, rsc_id); }
};

}  // namespace gh
