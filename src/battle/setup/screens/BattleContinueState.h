#pragma once

#include "ui/PopupState.h"

namespace gh {

// Offers to bring the beaten squad back for crystals. However it ends, the squad rises or the loss is judged.
class BattleContinueState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::BATTLE_CONTINUE;

    BattleContinueState() { bNotifyPopup = false; }

    void SetUIText() override;
    void Start() override;
    void OnTop() override { ShowCrystals(); }  // The player may be back from the shop.

private:
    void ShowCrystals();
    void OnConfrimBtn();
    void BattleContinueCancelButton();
    Routine BattleContinueConfirmButton();
    void OfferCrystals();

    RoutineHandle confirming_;
};

}  // namespace gh
