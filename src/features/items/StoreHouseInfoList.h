#pragma once

#include <cstdint>
#include <vector>

#include "data/schema/QFGoodsType.h"
#include "features/items/StoreHouseItem.h"

namespace gh {

// What the storehouse lists. The summon market tells the fragments; the rest is gathered whenever the player opens it.
class StoreHouseInfoList {
public:
    std::vector<StoreHouseItem> itemList;  // In the order in which they are shown.

    void Gather();

    // Whether the player owns enough of these fragments to make their item.
    bool IsMakableFragment(QFGoodsType::Type type, int32_t rscId) const;
};

}  // namespace gh
