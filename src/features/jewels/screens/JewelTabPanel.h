#pragma once

#include "engine/base/Pending.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

class ItemScrollList;
class QFJewelInstance;

// The hero hall's list of jewels.
class JewelTabPanel : public AbstractTabPanel {
public:
    enum class JewelTabState { Normal, MountEquipment_Jewel, UnmountEquipment_Jewel };

    JewelTabState state = JewelTabState::Normal;  // Read when it opens.

    static int32_t GetFirstFilterOption(const QFJewelInstance& jewel) {
        Pending("JewelTabPanel::GetFirstFilterOption", jewel);
        return 0;
    }

    void update() override { Pending("JewelTabPanel::update"); }
    ItemScrollList* GetItemList() const {
        Pending("JewelTabPanel::GetItemList");
        return nullptr;
    }
    void UpdateItemList() { Pending("JewelTabPanel::UpdateItemList"); }
    void UpdatePopups() { Pending("JewelTabPanel::UpdatePopups"); }
};

}  // namespace gh
