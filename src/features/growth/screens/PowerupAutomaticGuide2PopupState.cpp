#include "features/growth/screens/PowerupAutomaticGuide2PopupState.h"

namespace gh {
namespace {

const PopupClass<PowerupAutomaticGuide2PopupState> registered;

}  // namespace

void PowerupAutomaticGuide2PopupState::Start() {
    PopupState::Start();
    BindClick("06Button/Btn_OK", [this] { Close(); });
}

}  // namespace gh
