#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Pending.h"

namespace gh {

// What the heroes have done towards their advancement.
class AdvancesConditionDB {
public:
    void Clear() { Pending("AdvancesConditionDB::Clear"); }
    std::vector<int32_t> AdvancesConditionRscIds() const {
        Pending("AdvancesConditionDB::AdvancesConditionRscIds");
        return {};
    }
};

}  // namespace gh
