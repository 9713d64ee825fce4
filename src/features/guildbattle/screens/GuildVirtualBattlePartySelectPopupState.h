#pragma once

#include <cstdint>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The party for a practice battle against a guild mate's defence.
class GuildVirtualBattlePartySelectPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_VIRTUAL_BATTLE_PARTY_SELECT_POPUP_STATE;

    static inline int32_t virutalBattleStageId = 120101;  // Which the requests for a practice battle name.

    static void Open(int64_t userId) { Pending("GuildVirtualBattlePartySelectPopupState::Open", userId); }
};

inline const PopupClass<GuildVirtualBattlePartySelectPopupState> kGuildVirtualBattlePartySelectPopupClass;

}  // namespace gh
