#pragma once

#include <vector>

#include "features/equipment/screens/ClipShow.h"
#include "features/jewels/requests/QFReqJewelPowerup.h"
#include "ui/PopupState.h"

namespace gh {

struct JewelBatchResults {
    std::vector<QFReqJewelPowerup::ReqJewelPowerUpInfo> steps;
};

// Shows what a batch of power-ups has made. The player's jewels change when it closes.
class JewelBatchPowerUpResultPopupState : public PopupWith<JewelBatchResults> {
public:
    static constexpr auto kId = SUB_GAME_STATE::JEWEL_BATCH_POWER_UP_RESULT_POPUP_STATE;

    static void OnOpen(const std::vector<QFReqJewelPowerup::ReqJewelPowerUpInfo>& results);

    void Start() override;
    void InputListener() override { show_.Listen(); }
    void OnPressBackKey() override { OnConfirmBtn(); }
    void End() override;

private:
    void ShowResults();
    void OnConfirmBtn();

    ClipShow show_;
    bool isAni = false;
};

}  // namespace gh
