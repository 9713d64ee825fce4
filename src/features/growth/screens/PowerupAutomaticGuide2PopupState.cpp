#include "features/growth/screens/PowerupAutomaticGuide2PopupState.h"

namespace gh {
namespace {

const PopupClass<PowerupAutomaticGuide2PopupState> registered("HeroPub/HeroPowerup/Popup_PowerUp_Automatic_Tuto2");

}  // namespace

}  // namespace gh
