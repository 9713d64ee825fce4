#pragma once

#include <cstdint>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// What the ranks of each league are worth, with the guild's own marked.
class GuildBattleRankRewardPreviewPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_BATTLE_REWARD_PREVIEW;

    static void OnOpen(int32_t league, int32_t ranking) {
        Pending("GuildBattleRankRewardPreviewPopupState::OnOpen", league, ranking);
    }
};

inline const PopupClass<GuildBattleRankRewardPreviewPopupState> kGuildBattleRankRewardPreviewPopupClass;

}  // namespace gh
