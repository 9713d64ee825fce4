#pragma once

#include <vector>

#include "engine/base/Pending.h"
#include "features/jewels/requests/QFReqJewelPowerup.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Shows what a batch of power-ups has made, and applies it when it closes.
class JewelBatchPowerUpResultPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::JEWEL_BATCH_POWER_UP_RESULT_POPUP_STATE;

    static void OnOpen(const std::vector<QFReqJewelPowerup::ReqJewelPowerUpInfo>& results) {
        Pending("JewelBatchPowerUpResultPopupState::OnOpen", results);
    }
};

inline const PopupClass<JewelBatchPowerUpResultPopupState> kJewelBatchPowerUpResultPopupClass;

}  // namespace gh
