#pragma once

#include "data/schema/HeroRows.h"
#include "player/QFGoodsTypeInstance.h"

namespace gh {

// A row of the storehouse.
class StoreHouseItem {
public:
    QFGoodsType::Type TYPE = QFGoodsType::Type::NONE;
    int32_t RSC_ID = 0;
    int32_t QUANTITY = 0;  // The fragments that make one.
    const UnitFragment* UNIT_FRAGMENT_RSC = nullptr;
    const Unit* UNIT_RSC = nullptr;  // Of a hero's fragments.
    int32_t sortOrder = 0;
};

}  // namespace gh
