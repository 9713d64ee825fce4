#pragma once

#include "ui/PopupState.h"

namespace gh {

// The player's guild and the one that it attacks today, face to face. It closes by itself.
class GuildBattleAttackIntroPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_BATTLE_INTRO_POPUP_STATE;

    void Start() override;
    void End() override;

private:
    Routine Present();
};

}  // namespace gh
