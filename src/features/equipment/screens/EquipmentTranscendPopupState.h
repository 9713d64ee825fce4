#pragma once

#include <memory>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class QFEquipmentInstance;

// Joins two fully grown pieces of equipment into a better one.
class EquipmentTranscendPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIP_TRANSCEND_POPUP_STATE;

    static void OpenPopup(const std::shared_ptr<QFEquipmentInstance>& target) {
        Pending("EquipmentTranscendPopupState::OpenPopup", target);
    }
    void StartPowerUpAniAndEffect(bool success, const std::shared_ptr<QFEquipmentInstance>& before,
                                  const std::shared_ptr<QFEquipmentInstance>& after) {
        Pending("EquipmentTranscendPopupState::StartPowerUpAniAndEffect", success, before, after);
    }
};

inline const PopupClass<EquipmentTranscendPopupState> kEquipmentTranscendPopupClass;

}  // namespace gh
