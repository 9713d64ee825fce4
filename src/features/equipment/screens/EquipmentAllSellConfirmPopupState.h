#pragma once

#include <memory>
#include <vector>

#include "features/equipment/screens/EquipmentAllSellPopupState.h"

namespace gh {

struct BulkOffer {
    std::vector<std::shared_ptr<QFElementSO>> items;
    EquipmentAllSellPopupState::EQUIPMENT_MANAGE_TYPE type{};
};

// Tells how many pieces go and what they bring, before all are sold or extracted.
class EquipmentAllSellConfirmPopupState : public PopupWith<BulkOffer> {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_ALL_SELL_CONFIRM_POPUP_STATE;
    using EQUIPMENT_MANAGE_TYPE = EquipmentAllSellPopupState::EQUIPMENT_MANAGE_TYPE;

    static void OnOpen(const std::vector<std::shared_ptr<QFElementSO>>& items, EQUIPMENT_MANAGE_TYPE type);

    void Start() override;

private:
    void OnSellButton() const;
};

}  // namespace gh
