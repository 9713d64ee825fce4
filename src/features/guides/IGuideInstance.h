#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/QFElementSO.h"
#include "player/QFGoodsTypeInstance.h"

namespace gh {

// The player's progress in a quest for beginners, of either kind. Only the server's replies move it on.
class IGuideInstance : public QFElementSO {
public:
    static constexpr int32_t kOpen = 1, kLocked = 3;  // What `locked` tells; any other number is neither.

    int32_t number = 0;    // Its place in the list that is shown, from 1 on.
    int32_t do_cnt = 0;    // What the server has counted.
    int32_t rewarded = 0;  // 1 once the reward has been taken.
    int32_t locked = 0;

    virtual void Init() = 0;  // As it begins by the static data.
    virtual const std::string& Name() const = 0;
    virtual int32_t Count() const = 0;  // How often the deed is wanted.
    virtual std::vector<QFGoodsTypeInstance> Rewards() const = 0;
    virtual void HaveReward() const = 0;    // Presents the reward that has just been taken.
    virtual void FollowByType() const = 0;  // Leads the player to where the quest is done.

    bool Rewardable() const { return do_cnt >= Count(); }
    bool IsClaimable() const { return Rewardable() && rewarded != 1; }
    bool IsOngoing() const { return locked == kOpen && !Rewardable(); }  // Deeds count.
};

}  // namespace gh
