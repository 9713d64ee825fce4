#pragma once

#include "engine/base/Pending.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

// The hero hall's tab for one hero, with a sub-tab for each side of it.
class HeroManageTabPanel : public AbstractTabPanel {
public:
    void update() override { Pending("HeroManageTabPanel::update"); }

    AbstractTabPanel* CurrentSubTabPanel() const {
        Pending("HeroManageTabPanel::CurrentSubTabPanel");
        return nullptr;
    }
};

}  // namespace gh
