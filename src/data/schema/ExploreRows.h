#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "data/schema/MetaInfo.h"
#include "data/schema/QFGoodsType.h"
#include "data/schema/RowMap.h"

namespace gh {

struct ExploreRewardItem {
    int32_t reward_type = 0;
    int32_t reward_amount = 0;
    int32_t reward_rsc_id = 0;

    // Not in the file: the client fills it.
    int64_t reward_id = 0;

    QFGoodsType::Type RewardType() const { return static_cast<QFGoodsType::Type>(reward_type); }

    void Fields(auto& f) {
        f(1, "reward_type", reward_type);
        f(2, "reward_amount", reward_amount);
        f(3, "reward_rsc_id", reward_rsc_id);
    }
};

// A timed exploration, with the state that the player has it in.
struct Explore {
    enum class State {
        None = 0,
        Locked = 1,
        Ready_Wait = 2,
        Ready = 3,
        Exploring_Wait = 4,
        Exploring = 5,
        Reward_Wait = 6,
        Reward = 7,
    };

    int32_t explore_id = 0;
    int32_t open_level = 0;
    int32_t action_point = 0;
    std::vector<ExploreRewardItem> rewardItems;
    int32_t default_time = 0;
    int32_t unit_1_attribute = 0;
    int32_t unit_1_quality = 0;
    int32_t unit_2_attribute = 0;
    int32_t unit_2_quality = 0;
    int32_t unit_3_attribute = 0;
    int32_t unit_3_quality = 0;

    // Not in the file: the client fills these.
    int32_t time = 0;  // the server time at which the running exploration ends
    State state = State::None;
    std::string field_name;
    std::optional<ExploreRewardItem> getRewardItem;

    void Fields(auto& f) {
        f(1, "explore_id", explore_id);
        f(2, "open_level", open_level);
        f(3, "action_point", action_point);
        f(4, "rewardItems", rewardItems);
        f(5, "default_time", default_time);
        f(6, "unit_1_attribute", unit_1_attribute);
        f(7, "unit_1_quality", unit_1_quality);
        f(8, "unit_2_attribute", unit_2_attribute);
        f(9, "unit_2_quality", unit_2_quality);
        f(10, "unit_3_attribute", unit_3_attribute);
        f(11, "unit_3_quality", unit_3_quality);
    }
};

struct ExploreProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1027;

    RowMap<int32_t, Explore> dic;

    RowMap<int32_t, Explore>& Dic() { return dic; }
    int32_t GetRewardCount(int32_t serverTime) const;  // The explorations whose reward is waiting.

    void Fields(auto& f) { f(1, "dic", dic); }
};

}  // namespace gh
