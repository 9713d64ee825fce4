#pragma once

#include <memory>

#include "features/items/screens/ItemFilterPopupState.h"

namespace gh {

class QFUnitInstance;

// Chooses which pieces the hall's equipment tab lists. For a hero it also tells what suits that hero.
class EquipmentFilterPopupState : public ItemFilterPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_FILTER_POPUP_STATE;

    EquipmentFilterPopupState();
    static void OpenPopup(std::shared_ptr<QFUnitInstance> hero);  // May be none.

    void Start() override;

protected:
    std::vector<ItemFilterEnum>& AppliedFilter() const override;
    GearTabPanel* Tab() const override;
    bool HasMatch() const override;
    bool IsRecommended(ItemFilterEnum filter) const override;
    bool HasChoice() const override { return isShowEnableAwakenSkill || ItemFilterPopupState::HasChoice(); }
    void SaveFilter() override;
    void ForgetOpening() override { targetUnit = nullptr; }

private:
    void ShowHero() const;

    std::shared_ptr<QFUnitInstance> targetUnit;
    bool isShowEnableAwakenSkill = false;
};

}  // namespace gh
