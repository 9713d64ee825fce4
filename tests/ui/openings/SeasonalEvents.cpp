#include "../SampleOpening.h"
#include "app/Game.h"
#include "features/events/screens/BeLegendPopupState.h"
#include "features/events/screens/FloraEventPopupState.h"

namespace gh {
namespace {

RestartOffer SampleOffer() {
    constexpr int32_t kDay = 24 * 60 * 60;
    return {.secondsLeft = [] { return 12 * kDay; },
            .textKey = "Popup_LegendHeroSummonEventReset_Text",
            .restart = [](QFGoodsType::Type) {}};
}

const SampleOpening newLegendRound(Game::BELEGEND_RESET_POPUP_STATE,
                                   [] { Game::Push<BeLegendResetPopupState>(SampleOffer()); });
const SampleOpening newFloraRound(Game::FLORA_EVENT_RESET_POPUP_STATE,
                                  [] { Game::Push<FloraEventResetPopupState>(SampleOffer()); });

}  // namespace
}  // namespace gh
