#pragma once

#include "engine/base/Pending.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

// The hero hall's page with a hero's skills.
class SkillInfoTabPanel : public AbstractTabPanel {
public:
    void update() override { Pending("SkillInfoTabPanel::update"); }
};

}  // namespace gh
