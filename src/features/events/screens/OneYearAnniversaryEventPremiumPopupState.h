#pragma once

#include "ui/PopupState.h"

namespace gh {

// What the first of the anniversary's thirty days brings: a hero with three pieces of equipment. For a beginner, the
// tutorial claims it, lets the hero present itself here, and leads back to the board.
class OneYearAnniversaryEventPremiumPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::ONE_YEAR_ANNIVERSARY_EVENT_PREMIUM_POPUP_STATE;

    bool bUnitSummon_Day1 = false;  // The hero has been presented.

    OneYearAnniversaryEventPremiumPopupState();

    void LoadTexture() override;
    void UnLoadTexture() override;
    void Start() override;
    void End() override;

    void OnCloseButton();

    // --- For the tutorial

    void Tutorial_UnitSummon_1Day() const;    // Presents the hero whom the claim has brought.
    void Tutorial_OpenGetRewardPopup_1Day();  // Shows the rest.
    void Tutorial_OpenStatePopup_1Day();      // The board.
    void Tutorial_ClosePremiumPopup_1Day() { OnCloseButton(); }

private:
    void ShowHero();
    void ShowPieces();
    void ShowOtherGifts() const;
};

// What a claim has paid at once.
class OneYearAnniversaryRewardGetPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::ONE_YEAR_ANNIVERSARY_REWARD_GET_POPUP_STATE;

    OneYearAnniversaryRewardGetPopupState();

    void Start() override;
    void End() override;
    void OnPressBackKey() override { Close(false); }
};

}  // namespace gh
