#pragma once

#include <cstdint>

#include "data/schema/QFGoodsType.h"
#include "engine/base/Pending.h"

namespace gh {

// What the storehouse lists.
class StoreHouseInfoList {
public:
    // Whether the player owns enough of these fragments to make their item.
    bool IsMakableFragment(QFGoodsType::Type type, int32_t rscId) const {
        Pending("StoreHouseInfoList::IsMakableFragment", type, rscId);
        return false;
    }
};

}  // namespace gh
