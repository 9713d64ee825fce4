#pragma once

#include "engine/base/Pending.h"

namespace gh {

// What the point market offers.
class PointMarketInfoList {
public:
    PointMarketInfoList() { Pending("PointMarketInfoList::PointMarketInfoList"); }
};

}  // namespace gh
