#pragma once

#include <cstdint>
#include <vector>

#include "data/GeneralData.h"
#include "features/social/User.h"

namespace gh {

// The chance of a hero's power-up at one gap between the qualities of hero and material.
struct GeneralData::PowerUpRate {
    int32_t gap = 0;
    float rate = 0;
    std::vector<int32_t> subs;
};

struct GeneralData::PowerUpRateBonus {
    int32_t start = 0, end = 0;
    float addRate = 0;
};

// A player's standing in a ranking.
struct GeneralData::RankInfo {
    int32_t rank = 0, score = 0, streak = 0, win = 0, percent = 0;
    bool rewarded = false;
    int32_t rank_reward_rsc_id = 0;
};

struct GeneralData::Ranker : User {
    int32_t score = 0;
};

}  // namespace gh
