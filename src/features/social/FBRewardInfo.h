#pragma once

#include <cstdint>

namespace gh {

// Where the player stands with the rewards for Facebook invitations.
class FBRewardInfo {
public:
    bool isFBRewardSent = false;  // The player has named the inviter, who has got the reward.
    int32_t fbRewardCount = 0;
    int64_t lastest_invited_appscope_id = 0;  // Who invited the player last; 0 while that is not known.

    bool isFBRewardable() const;  // For one more invitation.
};

}  // namespace gh
