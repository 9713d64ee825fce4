#pragma once

#include <initializer_list>

#include "ui/PopupState.h"

// What the small popups share that tell of a reward or an offer, beside the screen that shows it.
namespace gh::SidePopup {

void Place(GameObject& body, PopupState::PopupPosition position);
// For OnTop. These screens lie over the village, whose bars a later popup may have hidden.
void RestoreVillageBarsOver(std::initializer_list<SUB_GAME_STATE> screens);

}  // namespace gh::SidePopup
