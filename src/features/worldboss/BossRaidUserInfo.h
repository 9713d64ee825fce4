#pragma once

#include <cstdint>

#include "features/social/User.h"

namespace gh {

// A player's standing against the world boss: the player's own, or a row of the rankings.
class BossRaidUserInfo : public User {
public:
    int32_t rate = 0;   // How far up the player stands, in percent of all.
    int32_t score = 0;  // Of this league.
    int32_t group = 0;  // Of players who are paid alike.

    int32_t Rank() const { return rankerInfo.rank; }

    void SetStanding(JSONRef json);  // The four numbers that every such record begins with.
};

}  // namespace gh
