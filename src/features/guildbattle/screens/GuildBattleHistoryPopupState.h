#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The guild's battles of this week.
class GuildBattleHistoryPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_BATTLE_HISTORY_POPUP_STATE;

    void SetUI() { Pending("GuildBattleHistoryPopupState::SetUI"); }
};

inline const PopupClass<GuildBattleHistoryPopupState> kGuildBattleHistoryPopupClass;

}  // namespace gh
