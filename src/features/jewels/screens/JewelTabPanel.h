#pragma once

#include <cstdint>
#include <memory>

#include "engine/base/Pending.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

class ItemMiniPopup;
class ItemScrollList;
class QFEquipmentInstance;
class QFJewelInstance;

// The hero hall's list of jewels.
class JewelTabPanel : public AbstractTabPanel {
public:
    enum class JewelTabState { Normal, MountEquipment_Jewel, UnmountEquipment_Jewel };

    JewelTabState state = JewelTabState::Normal;  // Read when it opens.

    static int32_t GetFirstFilterOption(const QFJewelInstance& jewel) {
        Pending("JewelTabPanel::GetFirstFilterOption", jewel);
        return 0;
    }

    void update() override { Pending("JewelTabPanel::update"); }
    ItemScrollList* GetItemList() const {
        Pending("JewelTabPanel::GetItemList");
        return nullptr;
    }
    void UpdateItemList() { Pending("JewelTabPanel::UpdateItemList"); }
    void UpdatePopups() { Pending("JewelTabPanel::UpdatePopups"); }
    void DeselectItemList() { Pending("JewelTabPanel::DeselectItemList"); }
    void DeselectEquipedItem() { Pending("JewelTabPanel::DeselectEquipedItem"); }
    void OnModeCancelButton() { Pending("JewelTabPanel::OnModeCancelButton"); }
    void SetupPrevAwakenSkillState() { Pending("JewelTabPanel::SetupPrevAwakenSkillState"); }
    void SelectEquipedEquipment(int32_t slot) { Pending("JewelTabPanel::SelectEquipedEquipment", slot); }
    void SelectEquiptedJewel(ItemMiniPopup& popup, const std::shared_ptr<QFEquipmentInstance>& piece, int32_t socket) {
        Pending("JewelTabPanel::SelectEquiptedJewel", popup, piece, socket);
    }
};

}  // namespace gh
