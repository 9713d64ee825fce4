#include "features/growth/screens/PowerupAutomaticGuide1PopupState.h"

#include "app/Game.h"
#include "features/growth/screens/PowerupAutomaticGuide2PopupState.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

const PopupClass<PowerupAutomaticGuide1PopupState> registered("HeroPub/HeroPowerup/Popup_PowerUp_Automatic_Tuto1");

}  // namespace

void PowerupAutomaticGuide1PopupState::Start() {
    UserDataManager::CommonData().IsUnitAutoPowerUpTutorial.Set(true);
    BindClick("06Button/Btn_OK", [this] { CloseAndRun([] { Game::Push<PowerupAutomaticGuide2PopupState>(); }); });
}

}  // namespace gh
