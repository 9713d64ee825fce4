#include "../SampleOpening.h"
#include "app/Game.h"
#include "net/NetworkErrorAlertPopupState.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const SampleOpening notice(Game::MESSAGE_POPUP,
                           [] { GameUI::OpenMessagePopupWithTextID("Common_Notice", "Common_BlockGame"); });

const SampleOpening question(Game::MESSAGE_TWOBUTTON_POPUP, [] {
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice", "QuitPopupState_Notice", "Common_No", "Common_Yes",
                                                {});
});

const SampleOpening networkError(Game::NETWORK_ERROR_ALERT_POPUP_STATE, [] {
    NetworkErrorAlertPopupState::OpenPopup("Error", "The server does not answer.", "Retry", {}, "Give up", {});
});

}  // namespace
}  // namespace gh
