#pragma once

#include "engine/base/Pending.h"

namespace gh {

// What the black market offers.
class BalckMarketInfoList {
public:
    BalckMarketInfoList() { Pending("BalckMarketInfoList::BalckMarketInfoList"); }
};

}  // namespace gh
