#pragma once

#include <memory>
#include <span>

#include "data/schema/HeroRows.h"
#include "engine/base/Pending.h"
#include "features/items/ItemFilterEnum.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

class QFEquipmentInstance;

// The hero hall's list of equipment.
class EquipmentTabPanel : public AbstractTabPanel {
public:
    static int32_t HaveFilterOptionListInEquipment(std::span<const ItemFilterEnum> filters,
                                                   const QFEquipmentInstance* piece, Unit::AttributeType attribute) {
        Pending("EquipmentTabPanel::HaveFilterOptionListInEquipment", filters, piece, attribute);
        return 0;
    }
    static int32_t GetFirstFilterOption(const QFEquipmentInstance& piece, Unit::AttributeType attribute) {
        Pending("EquipmentTabPanel::GetFirstFilterOption", piece, attribute);
        return 0;
    }

    void update() override { Pending("EquipmentTabPanel::update"); }
    void UpdateItemList() { Pending("EquipmentTabPanel::UpdateItemList"); }
    void UpdatePopups() { Pending("EquipmentTabPanel::UpdatePopups"); }
    void SetFirstJewel() { Pending("EquipmentTabPanel::SetFirstJewel"); }
    // The piece has come off another hero than the one that is shown.
    void UnMountOtherUnit(const std::shared_ptr<QFEquipmentInstance>& piece) {
        Pending("EquipmentTabPanel::UnMountOtherUnit", piece);
    }
};

}  // namespace gh
