#pragma once

#include <cstdint>
#include <functional>

#include "engine/scene/Component.h"

namespace gh {

class Control;

// The price of a battle, rising from the button that starts it.
class CostEnergy : public Component {
public:
    enum class ENERGY_TYPE {
        ENERGY,
        BATTLE_POINT,
        FARMING_POINT,
        BOSS_COUNT,
        MYTHOLOGY_EFARMING_POINT,
        UNIT_ADVANCE_FARMING_POINT,
        WORLD_RAID_COUNT
    };

    // At its end the callback runs, and the object goes.
    void PlayAnimation(GameObject& parent, ENERGY_TYPE type, int32_t cost, std::function<void()> callback);
};

namespace GameUI {
void ShowCostEnergyEffect(Control& button, CostEnergy::ENERGY_TYPE type, int32_t cost, std::function<void()> action);
}

}  // namespace gh
