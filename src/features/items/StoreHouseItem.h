#pragma once

#include "data/schema/EquipmentRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/TicketRows.h"
#include "player/QFGoodsTypeInstance.h"

namespace gh {

// A row of the storehouse. Recipes for equipment and advanced heroes have no goods type.
class StoreHouseItem {
public:
    int32_t ID = 0;  // Of the summon market's offer, for fragments.
    QFGoodsType::Type TYPE = QFGoodsType::Type::NONE;
    int32_t RSC_ID = 0;
    int32_t QUANTITY = 0;  // The fragments that make one.
    const UnitFragment* UNIT_FRAGMENT_RSC = nullptr;
    const UnitTicketFragment* UNIT_TICKET_FRAGMENT_RSC = nullptr;
    const Unit* UNIT_RSC = nullptr;               // Of a hero's fragments.
    const TicketUnit* UNIT_TICKET_RSC = nullptr;  // Of a scroll's fragments.
    int32_t sortOrder = 0;
    const EquipmentCreateLegendary* Equip_Create_Legendary = nullptr;
    int32_t Advances_Condition_RscId = 0;

    bool operator==(const StoreHouseItem&) const = default;
};

}  // namespace gh
