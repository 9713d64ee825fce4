/*
 * Shows the crystals owned beside the price of a try. Yes compares the two again and either offers
 * the shop or closes and runs the buyer's action.
 */
#include "features/dungeons/screens/SkyCastleBuyTryCountPopupState.h"

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/shop/GameUIShop.h"
#include "player/UserStat.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {

namespace {

const PopupClass<SkyCastleBuyTryCountPopupState> skyTries("SkyCastle/Popup_SkyCastleBuyTry");

// The label and the check in OnBuy share this, so the price shown is the one that is tested.
int32_t PriceOfTry() {
    return Game::RSC().general->hero_attack_point_recharge;
}

}  // namespace

void SkyCastleBuyTryCountPopupState::OpenPopup(std::function<void()> buyAction) {
    Game::Push<SkyCastleBuyTryCountPopupState>({std::move(buyAction)});
}

void SkyCastleBuyTryCountPopupState::Start() {
    Get<CurrencyText>("Popup/Currency_Total/Amount").SetOwned(QFGoodsType::Type::CRYSTAL);
    Get<CurrencyText>("Popup/Currency_Own/Amount").SetCost(QFGoodsType::Type::CRYSTAL, PriceOfTry());
    BindClick("Popup/BT01_Yes", &SkyCastleBuyTryCountPopupState::OnBuy);
}

void SkyCastleBuyTryCountPopupState::OnBuy() {
    // Just enough will do: 50 crystals pass at a price of 50. With fewer, the buyer's action does
    // not run.
    if (UserStat::MyStat().Crystal() < PriceOfTry())
        return GameUI::OfferShop("Common_GuideNeedGemStone", GameUI::OpenShop_MagicStoneTap_Button);
    CloseAndRun(given.buyAction);
}

}  // namespace gh
