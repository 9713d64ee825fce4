#pragma once

#include "engine/base/Pending.h"
#include "features/equipment/screens/FitUnitsPopup.h"
#include "ui/ScreenPart.h"

namespace gh {

class QFElementSO;

// One piece of equipment or one jewel, and what can be done with it, beside the lists of the hero hall.
class ItemMiniPopup : public ScreenComponent<> {
public:
    enum class ItemPopupType { Equiped, Normal };

    ItemPopupType popupType = ItemPopupType::Normal;
    Ref<FitUnitsPopup> m_fitUnitPopup;

    bool IsShown() const { return Object().ActiveInHierarchy(); }
    bool HaveItem(const QFElementSO* item) const {
        Pending("ItemMiniPopup::HaveItem", item);
        return false;
    }
    void UpdateUI() { Pending("ItemMiniPopup::UpdateUI"); }
    void CloseEffective() { Pending("ItemMiniPopup::CloseEffective"); }
    void OnCloseButton() { Pending("ItemMiniPopup::OnCloseButton"); }
    void HidePopup() { Pending("ItemMiniPopup::HidePopup"); }
    void ReleasePoolObject() { Pending("ItemMiniPopup::ReleasePoolObject"); }
};

}  // namespace gh
