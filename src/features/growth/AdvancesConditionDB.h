#pragma once

#include "engine/base/Pending.h"

namespace gh {

// What the heroes have done towards their advancement.
class AdvancesConditionDB {
public:
    void Clear() { Pending("AdvancesConditionDB::Clear"); }
};

}  // namespace gh
