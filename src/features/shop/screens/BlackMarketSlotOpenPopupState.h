#pragma once

#include "features/shop/screens/PurchasePopup.h"

namespace gh {

// Asks before crystals open the black market's extra slot.
class BlackMarketSlotOpenPopupState : public PurchasePopup {
public:
    static constexpr auto kId = SUB_GAME_STATE::BLACK_MARKET_SLOT_OPEN_POPUP_STATE;

    static void OpenPopup();
};

}  // namespace gh
