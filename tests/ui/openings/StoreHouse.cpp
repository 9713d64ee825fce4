#include "../SampleOpening.h"
#include "app/Game.h"
#include "features/items/screens/SummonUnitListConfirmPopup.h"
#include "features/shop/GameUIShop.h"

namespace gh {
namespace {

const SampleOpening storehouse(Game::STORE_HOUSE_POPUP_STATE, GameUI::OpenStoreHouseButton);
const SampleOpening chosenHero(Game::SUMMON_UNIT_LIST_CONFIRM_POPUP_STATE,
                               [] { SummonUnitListConfirmPopup::OnOpen(3, 10002); });

}  // namespace
}  // namespace gh
