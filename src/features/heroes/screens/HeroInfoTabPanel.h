#pragma once

#include "engine/base/Pending.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

// The hero hall's page with a hero's stats.
class HeroInfoTabPanel : public AbstractTabPanel {
public:
    void update() override { Pending("HeroInfoTabPanel::update"); }
    bool IsbActiveModelView() const {
        Pending("HeroInfoTabPanel::IsbActiveModelView");
        return false;
    }
    void CloseModelView() { Pending("HeroInfoTabPanel::CloseModelView"); }
    void SetSellBtnActive() { Pending("HeroInfoTabPanel::SetSellBtnActive"); }
};

}  // namespace gh
