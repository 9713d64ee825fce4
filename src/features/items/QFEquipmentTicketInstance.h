#pragma once

#include "data/QFElementSO.h"
#include "data/schema/TicketRows.h"
#include "player/GoodsRows.h"

namespace gh {

// A scroll that makes a piece of equipment.
class QFEquipmentTicketInstance : public QFElementSO {
public:
    const TicketEquipment* RSC() const { return FindGoodsRow(&GhRSC::ticket_equipment, rsc_id); }
};

}  // namespace gh
