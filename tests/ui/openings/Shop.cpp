#include "../SampleOpening.h"
#include "app/Game.h"
#include "features/shop/Offers.h"
#include "features/shop/screens/ShopPopupState.h"

namespace gh {
namespace {

const SampleOpening purchase(Game::SHOP_POPUP, [] {
    ShopPopupState::OpenPopup(FindOffer(112), ShopPopupState::SHOP_BUY_TYPE::NORMAL_ITEM);
});

}  // namespace
}  // namespace gh
