#pragma once

#include "engine/base/Pending.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

// The hero hall's list of equipment.
class EquipmentTabPanel : public AbstractTabPanel {
public:
    void update() override { Pending("EquipmentTabPanel::update"); }
    void UpdateItemList() { Pending("EquipmentTabPanel::UpdateItemList"); }
    void UpdatePopups() { Pending("EquipmentTabPanel::UpdatePopups"); }
};

}  // namespace gh
