#pragma once

#include <cstdint>
#include <string>

#include "ui/PopupState.h"

namespace gh {

struct RewardRankBossRaid;

struct BossRaidRewardRow : ScreenComponent<> {
    void Show(const RewardRankBossRaid* reward) const;
};

// What the ranks in the world boss's league are worth, with the player's own marked.
class BossRaidRewardPreviewPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_BOSS_REWARD_PREVIEW_POPUP_STATE;

    static std::string RankWord(int32_t rank);  // "1st"

    void Start() override;
};

}  // namespace gh
