#include "../SampleOpening.h"
#include "app/Game.h"
#include "features/shop/BalckMarketInfoList.h"
#include "features/shop/Offers.h"
#include "features/shop/screens/BlackMarketSlotOpenPopupState.h"
#include "features/shop/screens/BuyRequestPopupState.h"
#include "features/shop/screens/RefreshRequestPopupState.h"
#include "features/shop/screens/ShopBuyPopupState.h"
#include "features/shop/screens/ShopPopupState.h"
#include "features/shop/screens/ShopUIPopupState.h"

namespace gh {
namespace {

const SampleOpening purchase(Game::SHOP_POPUP, [] {
    ShopPopupState::OpenPopup(FindOffer(112), ShopPopupState::SHOP_BUY_TYPE::NORMAL_ITEM);
});

const SampleOpening bought(Game::SHOP_BUY_POPUP, [] { ShopBuyPopupState::OpenPopup(FindOffer(501)); });

const SampleOpening shop(Game::SHOP_UI_POPUP_STATE, [] {
    ShopUIPopupState::OpenPopup(ShopUIPopupState::TOP_MENU_TAP_STATE::GACHA,
                                ShopUIPopupState::TOP_MENU_SUBTAP_STATE::HERO);
});

const SampleOpening marketPurchase(Game::BUY_REQUEST_POPUP_STATE, [] {
    BuyRequestPopupState::OpenPopup(*Game::balckMarketInfoList().itemList.back(), [] {});
});

const SampleOpening refresh(Game::REFRESH_REQUEST_POPUP_STATE, [] { RefreshRequestPopupState::OpenPopup(20, [] {}); });

const SampleOpening slot(Game::BLACK_MARKET_SLOT_OPEN_POPUP_STATE, BlackMarketSlotOpenPopupState::OpenPopup);

}  // namespace
}  // namespace gh
