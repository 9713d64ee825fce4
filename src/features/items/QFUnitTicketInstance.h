#pragma once

#include "data/QFElementSO.h"
#include "data/schema/TicketRows.h"
#include "player/GoodsRows.h"

namespace gh {

// A scroll that summons a hero.
class QFUnitTicketInstance : public QFElementSO {
public:
    const TicketUnit* RSC() const { return FindGoodsRow(&GhRSC::ticket_unit, rsc_id); }
};

}  // namespace gh
