#pragma once

#include <memory>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class QFEquipmentInstance;

// A short account of a piece of equipment.
class EquipmentInfoPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_INFO_POPUP_STATE;

    static void OpenPopup(std::shared_ptr<QFEquipmentInstance> equipment) {
        Pending("EquipmentInfoPopupState::OpenPopup", equipment);
    }
};

inline const PopupClass<EquipmentInfoPopupState> kEquipmentInfoPopupClass;

}  // namespace gh
