#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The week's rankings of the guild battle.
class GuildBattleRankUniPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_BATTLE_RANK_POPUP_STATE;

    void SetUI() { Pending("GuildBattleRankUniPopupState::SetUI"); }
};

inline const PopupClass<GuildBattleRankUniPopupState> kGuildBattleRankUniPopupClass;

}  // namespace gh
