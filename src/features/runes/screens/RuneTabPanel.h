#pragma once

#include "engine/base/Pending.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

// The hero hall's list of runes.
class RuneTabPanel : public AbstractTabPanel {
public:
    void update() override { Pending("RuneTabPanel::update"); }
    void UpdateItemList() { Pending("RuneTabPanel::UpdateItemList"); }
};

}  // namespace gh
