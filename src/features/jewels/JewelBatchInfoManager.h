#pragma once

#include <array>
#include <memory>

#include "features/jewels/screens/JewelManagePopupState.h"

namespace gh {

class QFJewelInstance;

// The plan of a batch of jewel power-ups. It works on copies of the jewels.
class JewelBatchInfoManager {
public:
    // One step.
    struct JewelPowerUpInfo {
        std::shared_ptr<QFJewelInstance> base_jewel;
        std::array<std::shared_ptr<QFJewelInstance>, JewelManagePopupState::PowerupJewelMaterialCount> material_jewel;
    };
};

}  // namespace gh
