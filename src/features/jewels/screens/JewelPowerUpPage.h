#pragma once

#include <cstdint>

#include "engine/base/Pending.h"
#include "features/jewels/screens/JewelManagePage.h"

namespace gh {

// Raises a jewel by one level.
class JewelPowerUpPage : public JewelManagePage {
public:
    void EffectPlayOnPowerupEnded(int32_t level, int32_t skillGroup) {
        Pending("JewelPowerUpPage::EffectPlayOnPowerupEnded", level, skillGroup);
    }
};

}  // namespace gh
