/*
 * Collects every event reward with an id, in table order. The pointers lead into the list; an
 * unknown id gives an empty result.
 */
#include "data/schema/SecretDungeonRows.h"

namespace gh {

std::vector<const SecretDungeonEventReward*> SecretDungeonEventRewardProtocol::GetRewardListByID(
    int32_t reward_id) const {
    std::vector<const SecretDungeonEventReward*> rewards;
    for (const SecretDungeonEventReward& reward : list) {
        if (reward.id == reward_id) rewards.push_back(&reward);
    }
    return rewards;
}

}  // namespace gh
