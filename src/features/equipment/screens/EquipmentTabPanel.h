#pragma once

#include <memory>

#include "engine/base/Pending.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

class QFEquipmentInstance;

// The hero hall's list of equipment.
class EquipmentTabPanel : public AbstractTabPanel {
public:
    void update() override { Pending("EquipmentTabPanel::update"); }
    void UpdateItemList() { Pending("EquipmentTabPanel::UpdateItemList"); }
    void UpdatePopups() { Pending("EquipmentTabPanel::UpdatePopups"); }
    // The piece has come off another hero than the one that is shown.
    void UnMountOtherUnit(const std::shared_ptr<QFEquipmentInstance>& piece) {
        Pending("EquipmentTabPanel::UnMountOtherUnit", piece);
    }
};

}  // namespace gh
