#pragma once

#include <functional>
#include <memory>

#include "engine/base/Pending.h"
#include "features/equipment/screens/FitUnitsPopup.h"
#include "ui/ScreenPart.h"

namespace gh {

class HeroManageTabPanel;
class QFElementSO;
class QFEquipmentInstance;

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
    // The target is the piece whose jewel it is, or that is to take it.
    void ShowPopup(HeroManageTabPanel& owner, const std::shared_ptr<QFElementSO>& item,
                   const std::shared_ptr<QFEquipmentInstance>& target, const std::function<void()>& onClosed) {
        Pending("ItemMiniPopup::ShowPopup", owner, item, target, onClosed);
    }
    void CloseAnalysis() { Pending("ItemMiniPopup::CloseAnalysis"); }
    void OffAnalysis() { Pending("ItemMiniPopup::OffAnalysis"); }
    void PlaySocketSelectedEffect(int32_t socket, bool plays) {
        Pending("ItemMiniPopup::PlaySocketSelectedEffect", socket, plays);
    }
    void UpdateUI() { Pending("ItemMiniPopup::UpdateUI"); }
    void CloseEffective() { Pending("ItemMiniPopup::CloseEffective"); }
    void OnCloseButton() { Pending("ItemMiniPopup::OnCloseButton"); }
    void HidePopup() { Pending("ItemMiniPopup::HidePopup"); }
    void ReleasePoolObject() { Pending("ItemMiniPopup::ReleasePoolObject"); }
};

}  // namespace gh
