#pragma once

#include <memory>

#include "features/equipment/screens/EquipmentInfoPopupState.h"

namespace gh {

// Also shows whom the piece suits. For one of the player's own heroes, what it wears now stands beside it.
class EquipmentInfoExtendPopupState : public EquipmentInfoPopup {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_INFO_EXTEND_POPUP_STATE;

    static void OpenPopup(const std::shared_ptr<QFEquipmentInstance>& equipment, CloseAction onClose = {});
    static void OpenPopupBuy(const std::shared_ptr<QFEquipmentInstance>& equipment, CloseAction onClose,
                             CloseAction onBuy);

    void Start() override;
    void End() override;
};

}  // namespace gh
