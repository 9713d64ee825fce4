#include "../SampleOpening.h"
#include "app/Game.h"
#include "lobby/GameUIVillage.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const SampleOpening guestUpgrade(Game::VANE_PRZ_ALERT_POPUP_STATE, GameUI::OpenVanePRZAlertPopup);

}  // namespace
}  // namespace gh
