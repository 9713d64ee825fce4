#pragma once

#include "engine/base/Pending.h"

namespace gh {

struct Shop;

// After the purchase of an egg: offers the same again, and the way to the hatchery.
class PetEggBuyConfirmPopupState {
public:
    static void OpenPopup(const Shop& goods, bool isNoMoreBuy) {
        Pending("PetEggBuyConfirmPopupState::OpenPopup", &goods, isNoMoreBuy);
    }
};

}  // namespace gh
