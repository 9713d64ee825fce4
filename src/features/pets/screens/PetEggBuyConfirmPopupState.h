#pragma once

#include "ui/PopupState.h"

namespace gh {

struct Shop;

struct PetEggBuyConfirmOpening {
    const Shop* item = nullptr;  // What buying again buys.
    bool isNoMorePurchasable = false;
};

// After the purchase of an egg: offers the same again, and the way to the hatchery.
class PetEggBuyConfirmPopupState : public PopupWith<PetEggBuyConfirmOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::PET_EGG_BUY_CONFIRM_POPUP_STATE;

    static void OpenPopup(const Shop& goods, bool isNoMoreBuy);

    void Start() override;
    void GameLoop() override;
    void End() override;

private:
    void OnBuy();
    void OnGotoHatchery();
};

}  // namespace gh
