#pragma once

#include <cstddef>

#include "battle/result/BattleResultReward.h"

namespace gh {

class GameObject;

namespace RewardItemConstants {
inline constexpr float reward_item_x_w_h = 132, reward_item_x_term = 10;
inline constexpr float reward_item_euqip_jewel_x_w_h = 150, reward_item_euqip_jewel_term = 20;
}  // namespace RewardItemConstants

// One reward with its icon and count, as a new root object. Its scale is 0 until its clip pops it in.
GameObject& CreateRewardItemForNormal(const BattleResultReward::reward_item& reward, size_t index);
GameObject& CreateRewardItemForEquipJewel(const BattleResultReward::reward_item& reward, size_t index);

}  // namespace gh
