#pragma once

#include "engine/base/Pending.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

class QFJewelInstance;

// The hero hall's list of jewels.
class JewelTabPanel : public AbstractTabPanel {
public:
    static int32_t GetFirstFilterOption(const QFJewelInstance& jewel) {
        Pending("JewelTabPanel::GetFirstFilterOption", jewel);
        return 0;
    }

    void update() override { Pending("JewelTabPanel::update"); }
    void UpdateItemList() { Pending("JewelTabPanel::UpdateItemList"); }
    void UpdatePopups() { Pending("JewelTabPanel::UpdatePopups"); }
};

}  // namespace gh
