#pragma once

#include "ui/PopupState.h"

namespace gh {

struct Shop;

struct BoughtOffer {
    const Shop* goods = nullptr;
};

// Lists what an offer has brought.
class ShopBuyPopupState : public PopupWith<BoughtOffer> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SHOP_BUY_POPUP;

    static void OpenPopup(const Shop* goods);

    void Start() override;

private:
    void OnCloseShopBuyPopupButton();
};

}  // namespace gh
