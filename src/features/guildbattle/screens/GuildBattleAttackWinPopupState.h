#pragma once

#include <variant>

#include "ui/PresentationPopup.h"

namespace gh {

// The guild has taken the flags that win the day.
class GuildBattleAttackWinPopupState : public PresentationPopup<std::monostate> {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_BATTLE_INTRO_WIN_POPUP_STATE;

    void Start() override;
    void End() override;
};

}  // namespace gh
