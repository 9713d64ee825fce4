#pragma once

#include <cstdint>

#include "features/shop/MarketItem.h"

namespace gh {

// What the black market offers: first its extra slots, then the others.
class BalckMarketInfoList : public MarketInfoList {
public:
    int64_t REFRESH_TIME = 0;  // When the goods are renewed.

    void AddItem(const std::shared_ptr<MarketItem>& item);  // Gives it its index.
    bool NEW() const;                                       // They should have been by now.
};

}  // namespace gh
