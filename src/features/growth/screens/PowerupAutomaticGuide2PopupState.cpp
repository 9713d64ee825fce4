#include "features/growth/screens/PowerupAutomaticGuide2PopupState.h"

namespace gh {
namespace {

const PopupClass<PowerupAutomaticGuide2PopupState> registered;

}  // namespace

}  // namespace gh
