#pragma once

#include <memory>
#include <vector>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class QFElementSO;

// Asks what is to be done with a piece of gear, and sells it.
class EquipmentTreatPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_TREAT_POPUP;

    static void OpenPopupWithMultipleSell(const std::vector<std::shared_ptr<QFElementSO>>& items) {
        Pending("EquipmentTreatPopupState::OpenPopupWithMultipleSell", items);
    }
};

inline const PopupClass<EquipmentTreatPopupState> kEquipmentTreatPopupClass;

}  // namespace gh
