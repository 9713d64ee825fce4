#pragma once

#include "engine/base/Pending.h"

namespace gh {

// The shop's goods and the purchases.
class ShopManager {
public:
    ShopManager() { Pending("ShopManager::ShopManager"); }
};

}  // namespace gh
