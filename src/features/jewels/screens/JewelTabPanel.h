#pragma once

#include "engine/base/Pending.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

// The hero hall's list of jewels.
class JewelTabPanel : public AbstractTabPanel {
public:
    void update() override { Pending("JewelTabPanel::update"); }
    void UpdateItemList() { Pending("JewelTabPanel::UpdateItemList"); }
    void UpdatePopups() { Pending("JewelTabPanel::UpdatePopups"); }
};

}  // namespace gh
