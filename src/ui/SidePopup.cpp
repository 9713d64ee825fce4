#include "ui/SidePopup.h"

#include <algorithm>

#include "app/Game.h"
#include "lobby/GameUIResourceBar.h"
#include "lobby/GameUIVillage.h"

namespace gh {

void SidePopup::Place(GameObject& body, PopupState::PopupPosition position) {
    using enum PopupState::PopupPosition;
    constexpr float kLeftX = -280, kRightX = 330;
    body.localPosition = {position == CENTER ? 0 : position == LEFT ? kLeftX : kRightX, 0, 0};
}

void SidePopup::RestoreVillageBarsOver(std::initializer_list<SUB_GAME_STATE> screens) {
    if (Game::CountSubGameStateStack() != 2 || std::ranges::none_of(screens, Game::IsStackedSubGameState)) return;
    GameUI::SetActiveGUI_ON_PLAY_STATE(true);
    GameUI::SetVisibleInfoUI(true, false, false);
}

}  // namespace gh
