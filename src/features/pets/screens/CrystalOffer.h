#pragma once

#include "app/Game.h"
#include "features/shop/GameUIShop.h"

namespace gh {

// Tells that crystals are lacking. The way to the shop closes that popup.
template <class Popup>
void OfferCrystals() {
    GameUI::OfferShop("Common_GuideNeedGemStone", [] {
        Game::PopSubGameState(Popup::kId, true);
        GameUI::OpenShop_MagicStoneTap_Button();
    });
}

}  // namespace gh
