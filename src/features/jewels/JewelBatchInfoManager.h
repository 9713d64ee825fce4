#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "features/jewels/screens/JewelManagePopupState.h"

namespace gh {

class QFJewelInstance;

// The plan of a batch of jewel power-ups, in the order of its steps. It works on copies of the jewels.
class JewelBatchInfoManager {
public:
    using Copy = std::shared_ptr<QFJewelInstance>;

    // One step.
    struct JewelPowerUpInfo {
        Copy base_jewel;  // At the level that the step reaches.
        std::array<Copy, JewelManagePopupState::PowerupJewelMaterialCount> material_jewel;
        bool isSubMat = false;  // A later step raises it further, or uses it up.
    };

    // A kind of jewel that a batch makes, and how many of it.
    struct JewelCountInfo {
        Copy completedJewel;
        int32_t Count = 1;
    };
    using Results = std::vector<JewelCountInfo>;

    std::vector<JewelPowerUpInfo> completedJewelList;

    void UpdateCompletedJeweInfo(JewelPowerUpInfo step);  // Appends it.
    int32_t GetCount() const { return static_cast<int32_t>(completedJewelList.size()); }
    int32_t GetCost() const;  // In gold, of all steps.
    Results GetCompltedCountInfo() const;

    // By shape, colour and level, the highest first.
    static Results CountByKind(const std::vector<Copy>& jewels);
};

}  // namespace gh
