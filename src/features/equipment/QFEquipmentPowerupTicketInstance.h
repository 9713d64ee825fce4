#pragma once

#include "data/QFElementSO.h"
#include "data/schema/EquipmentRows.h"
#include "player/GoodsRows.h"

namespace gh {

// A ticket that powers equipment up, as goods to be shown.
class QFEquipmentPowerupTicketInstance : public QFElementSO {
public:
    const EquipmentPowerupTicket* RSC() const { return FindGoodsRow(&GhRSC::equipment_powerup_ticket, rsc_id); }
};

}  // namespace gh
