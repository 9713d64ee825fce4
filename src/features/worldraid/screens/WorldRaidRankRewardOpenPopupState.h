#pragma once

#include <cstdint>
#include <vector>

#include "features/worldraid/WorldRaidUserInfo.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/PopupState.h"

namespace gh {

// What a raid has paid the player.
struct WorldRaidRankReward {
    int32_t grade = 0, groupRank = 0;  // The group's, among all.
    WorldRaidUserInfo::REWARD_TYPE rewardType{};
    int32_t myRank = 0;  // Within the group.
    std::vector<QFGoodsTypeInstance> rewards, bonuses;
};

// Shows it, in a treasure box that a touch opens.
class WorldRaidRankRewardOpenPopupState : public PopupWith<WorldRaidRankReward> {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_RAID_RANK_REWARD_OPEN_POPUP_STATE;

    static void OnOpen(WorldRaidRankReward reward);

    void Start() override;
    void End() override;
    void OnPressBackKey() override {}  // It opens and closes by a touch.

private:
    Routine Present();
};

}  // namespace gh
