#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "data/schema/QFGoodsType.h"

namespace gh {

class QFElementSO;

// What a market offers at one place of its list.
struct MarketItem {
    int32_t ID = 0;
    QFGoodsType::Type TYPE = QFGoodsType::Type::NONE;  // NONE is a place without goods.
    int32_t RSC_ID = 0;
    int32_t COUNT = 1;
    std::shared_ptr<QFElementSO> thing;  // A hero, gear or ticket as it is offered. No store of the player has it.
    QFGoodsType::Type ASSET_TYPE = QFGoodsType::Type::GOLD;
    int32_t PRICE = 0;
    bool BUY = false;  // It is sold.

    int32_t GROUP = 0;         // The point market's tab.
    bool IsExtraSlot = false;  // Of the black market.
    int32_t Index = 0;         // Among its extra slots, or among the others.

    bool IsSameAs(const MarketItem& other) const { return ID == other.ID && RSC_ID == other.RSC_ID; }
    std::string Name() const;  // With the count, if there is more than one.
};

// What a market offers at the moment.
struct MarketInfoList {
    std::vector<std::shared_ptr<MarketItem>> itemList;

    bool IsSoldOut() const;  // An empty list is not.
};

}  // namespace gh
