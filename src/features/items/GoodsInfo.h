#pragma once

#include <cstdint>

#include "data/schema/QFGoodsType.h"

namespace gh {

// What a reward is that the player does not have yet.
class GoodsInfo {
public:
    // Opens the popup about it. False for goods that have none, such as currencies.
    static bool Open(QFGoodsType::Type type, int32_t rscId);
    // Or tells it in a toast.
    static void Tell(QFGoodsType::Type type, int32_t rscId);
};

}  // namespace gh
