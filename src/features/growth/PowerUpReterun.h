#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "features/heroes/screens/sheet/HeroDisplay.h"

namespace gh {

class QFUnitInstance;

// How a power-up has gone.
struct PowerUpReterun {
    enum class RESULT_TYPE { Success, MaxLevel, Gold, Unit };  // Why it has ended.

    // A hero who was offered up for it, as it was then.
    struct MaterialUnitInfo {
        enum class PowerUpState { None, Success, Fail };  // None: it was not needed.

        std::shared_ptr<QFUnitInstance> unit;
        PowerUpState state = PowerUpState::None;
    };

    int32_t first_sucess_break = 0;
    RESULT_TYPE result = RESULT_TYPE::Success;
    int32_t state_max = 0;                               // How many were tried.
    std::vector<MaterialUnitInfo> combine_materialList;  // Those that were tried come first.
    std::shared_ptr<QFUnitInstance> targetUnit;
    StatGains changedValues;
    int32_t bonusRate = 0;  // What the failures since the last success have added, in thousandths.

    int32_t SuccessCount() const {
        int32_t count = 0;
        for (const auto& material : combine_materialList)
            count += material.state == MaterialUnitInfo::PowerUpState::Success;
        return count;
    }
};

}  // namespace gh
