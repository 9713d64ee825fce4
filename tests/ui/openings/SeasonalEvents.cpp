#include "../SampleOpening.h"
#include "app/Game.h"
#include "features/events/screens/BeLegendPopupState.h"

namespace gh {
namespace {

const SampleOpening newLegendRound(Game::BELEGEND_RESET_POPUP_STATE, [] {
    constexpr int32_t kDay = 24 * 60 * 60;
    Game::Push<BeLegendResetPopupState>({.leftSeconds = 12 * kDay,
                                         .price = RestartPrice::For(12 * kDay),
                                         .textKey = "Popup_LegendHeroSummonEventReset_Text",
                                         .restart = [](QFGoodsType::Type) {}});
});

}  // namespace
}  // namespace gh
