#pragma once

#include <functional>

#include "features/arena/RankerInfo.h"
#include "ui/PresentationPopup.h"

namespace gh {

struct RewardRankArena;

struct ArenaRankReward {
    const RewardRankArena* row = nullptr;
    std::function<void()> onClosed;
};

// Tells the grade that the player has reached in the last league, and what it pays.
class ArenaRankRewardPopupState : public PresentationPopup<ArenaRankReward> {
public:
    static constexpr auto kId = SUB_GAME_STATE::ARENA_RANK_REWARD_POPUP_STATE;

    // A grade that is worth nothing opens nothing.
    static void OpenPopup(RankerInfo::ArenaGrade grade, std::function<void()> onClosed);

    void Start() override;

private:
    std::function<void()> TakeNext() override { return std::exchange(given.onClosed, {}); }
};

}  // namespace gh
