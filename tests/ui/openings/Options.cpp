#include "../SampleOpening.h"
#include "app/Game.h"
#include "player/screens/OptionListAllOnOffPopupState.h"
#include "player/screens/OptionListPopupState.h"

namespace gh {
namespace {

const SampleOpening choices(Game::OPTION_LIST_POPUP_STATE, [] {
    OptionListPopupState::OnOpen(
        {.titleTextKey = "Common_Notice", .data = {{1, "One"}, {2, "Two"}}, .getListText = &OptionValue::name});
});

const SampleOpening switches(Game::OPTION_LIST_ALL_ONOFF_POPUP_STATE, [] {
    OptionListAllOnOffPopupState::OnOpen(
        {.titleTextKey = "Common_Notice",
         .data = {{{0}, "OptionInfoPopupState_BGM"}, {{1}, "OptionInfoPopupState_SE"}}});
});

}  // namespace
}  // namespace gh
