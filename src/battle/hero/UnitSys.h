#pragma once

#include <cstdint>

namespace gh {

struct Unit;

// Look-ups in the heroes' static data.
class UnitSys {
public:
    static const Unit* GetRSC(int32_t rscId);
};

}  // namespace gh
