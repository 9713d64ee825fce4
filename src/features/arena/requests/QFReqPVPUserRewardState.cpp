#include "features/arena/requests/QFReqPVPUserRewardState.h"

#include "features/arena/RankData.h"

namespace gh {

void QFReqPVPUserRewardState::ReadReward(JSONRef json) {
    RankData::Instance().arenaLastRewareded = true;
    if (json["rank_reward_rsc_id"].Int64() != 0) RankData::Instance().SetRewardable();
}

}  // namespace gh
