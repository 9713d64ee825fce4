#pragma once

#include <array>
#include <cstdint>

#include "features/shop/MarketItem.h"

namespace gh {

// What the point market offers for honor points, on a tab for each rhythm in which the goods are renewed.
class PointMarketInfoList : public MarketInfoList {
public:
    enum Category : int32_t { Daily = 1, Weekily, Monthly };
    static constexpr std::array kCategories{Daily, Weekily, Monthly};

    std::array<int64_t, kCategories.size()> refreshTimes{};

    int64_t& REFRESH_TIME(Category category) { return refreshTimes[category - Daily]; }
    std::vector<std::shared_ptr<MarketItem>> ItemsOf(Category category) const;
    bool NEW() const;  // The goods of a tab should have been renewed by now.
};

}  // namespace gh
