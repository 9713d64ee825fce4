#pragma once

#include <cstdint>
#include <memory>

#include "engine/base/Pending.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

class QFUnitInstance;

// The hero hall's growth tab. It shows one sub tab (GrowthSubTab.h) at a time, for which the hall lists the heroes.
class HeroPowerupTabPanel : public AbstractTabPanel {
public:
    void open() override;
    void update() override;
    void UpdateSubTab(int32_t subTab);

    std::shared_ptr<QFUnitInstance> GetTargetUnit(int32_t subTab) const {
        Pending("HeroPowerupTabPanel::GetTargetUnit", subTab);
        return nullptr;
    }
    bool IsMaterialExist(int32_t subTab) const {
        Pending("HeroPowerupTabPanel::IsMaterialExist", subTab);
        return false;
    }

private:
    void OpenSubTab(int32_t subTab) { Pending("HeroPowerupTabPanel::OpenSubTab", subTab); }

    int32_t selectedSubTabIndex = 0;
};

}  // namespace gh
