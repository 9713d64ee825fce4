#pragma once

#include <cstdint>
#include <string>

#include "data/QFElementSO.h"
#include "data/schema/EquipmentRows.h"
#include "player/GoodsRows.h"

namespace gh {

// A ticket that powers equipment up, as goods to be shown.
class QFEquipmentPowerupTicketInstance : public QFElementSO {
public:
    const EquipmentPowerupTicket* RSC() const { return FindGoodsRow(&GhRSC::equipment_powerup_ticket, rsc_id); }
    int32_t ImgId() const { return RSC() ? RSC()->powerup_img_id : 0; }
    std::string GetName() const { return RSC() ? RSC()->field_name : ""; }
    std::string GetDetail() const { return RSC() ? RSC()->field_detail : ""; }
};

}  // namespace gh
