/*
 * One more invitation is rewarded while the count is below the configured maximum.
 */
#include "features/social/FBRewardInfo.h"

#include "data/GeneralData.h"

namespace gh {

bool FBRewardInfo::isFBRewardable() const {
    return fbRewardCount < GeneralData::GetGeneralData().max_reward_invite_friend;
}

}  // namespace gh
