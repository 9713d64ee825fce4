#pragma once

#include <functional>

#include "features/shop/screens/PurchasePopup.h"

namespace gh {

struct MarketItem;

// Asks before something is bought in a market.
class BuyRequestPopupState : public PurchasePopup {
public:
    static constexpr auto kId = SUB_GAME_STATE::BUY_REQUEST_POPUP_STATE;

    static void OpenPopup(const MarketItem& item, std::function<void()> buy);
};

}  // namespace gh
