#pragma once

#include "engine/base/Pending.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

// The hero hall's costume tab.
class CostumeTapPanel : public AbstractTabPanel {
public:
    void update() override { Pending("CostumeTapPanel::update"); }
};

}  // namespace gh
