#pragma once

#include <memory>
#include <span>

#include "data/schema/HeroRows.h"
#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"
#include "features/items/ItemFilterEnum.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

class ItemScrollList;
class QFEquipmentInstance;

// The hero hall's list of equipment.
class EquipmentTabPanel : public AbstractTabPanel {
public:
    enum class EquipmentTabState { Normal, Sell, Extraction, UnmountEquipment_Jewel };

    static inline bool extractionAni = false;             // The result of an extraction is playing.
    EquipmentTabState state = EquipmentTabState::Normal;  // Read when it opens.

    static int32_t HaveFilterOptionListInEquipment(std::span<const ItemFilterEnum> filters,
                                                   const QFEquipmentInstance* piece, Unit::AttributeType attribute) {
        Pending("EquipmentTabPanel::HaveFilterOptionListInEquipment", filters, piece, attribute);
        return 0;
    }
    static int32_t GetFirstFilterOption(const QFEquipmentInstance& piece, Unit::AttributeType attribute) {
        Pending("EquipmentTabPanel::GetFirstFilterOption", piece, attribute);
        return 0;
    }

    // While it cannot sell or extract, the hall must not wait for that to end.
    void open() override {
        Pending("EquipmentTabPanel::open");
        AbstractTabPanel::open();
        state = EquipmentTabState::Normal;
    }
    void update() override { Pending("EquipmentTabPanel::update"); }
    ItemScrollList* GetItemList() const {
        Pending("EquipmentTabPanel::GetItemList");
        return nullptr;
    }
    void ClearFilterMode() { Pending("EquipmentTabPanel::ClearFilterMode"); }
    void DeselectItemList() { Pending("EquipmentTabPanel::DeselectItemList"); }
    void DeselectEquipedItem() { Pending("EquipmentTabPanel::DeselectEquipedItem"); }
    void UpdateItemList() { Pending("EquipmentTabPanel::UpdateItemList"); }
    void UpdatePopups() { Pending("EquipmentTabPanel::UpdatePopups"); }
    void SetFirstJewel() { Pending("EquipmentTabPanel::SetFirstJewel"); }
    // The piece has come off another hero than the one that is shown.
    void UnMountOtherUnit(const std::shared_ptr<QFEquipmentInstance>& piece) {
        Pending("EquipmentTabPanel::UnMountOtherUnit", piece);
    }
};

inline const ResetAtRunEnd resetExtractionAni(EquipmentTabPanel::extractionAni);

}  // namespace gh
