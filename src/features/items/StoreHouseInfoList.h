#pragma once

#include <cstdint>
#include <vector>

#include "data/schema/QFGoodsType.h"
#include "engine/base/Pending.h"
#include "features/items/StoreHouseItem.h"

namespace gh {

// What the storehouse lists.
class StoreHouseInfoList {
public:
    std::vector<StoreHouseItem> itemList;  // In the order in which they are shown.

    // Whether the player owns enough of these fragments to make their item.
    bool IsMakableFragment(QFGoodsType::Type type, int32_t rscId) const {
        Pending("StoreHouseInfoList::IsMakableFragment", type, rscId);
        return false;
    }
};

}  // namespace gh
