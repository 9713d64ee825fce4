#pragma once

#include <memory>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class QFEquipmentInstance;

// An account of a piece of equipment, with the heroes whom it fits.
class EquipmentInfoExtendPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_INFO_EXTEND_POPUP_STATE;

    static void OpenPopup(std::shared_ptr<QFEquipmentInstance> equipment) {
        Pending("EquipmentInfoExtendPopupState::OpenPopup", equipment);
    }
};

inline const PopupClass<EquipmentInfoExtendPopupState> kEquipmentInfoExtendPopupClass;

}  // namespace gh
