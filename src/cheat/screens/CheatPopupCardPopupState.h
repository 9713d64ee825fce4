#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

// Where a developer puts a card together: a skill, a hero whom it does not bar, and three stats.
class CheatPopupCardPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::CHEAT_POPUP_CARD_POPUP_STATE;

    void Start() override;

private:
    void SelectSkill(int32_t skillId);
};

}  // namespace gh
