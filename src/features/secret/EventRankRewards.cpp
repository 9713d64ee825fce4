#include "features/secret/EventRankRewards.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/UnitSys.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "features/secret/SecretBoss.h"

namespace gh {

namespace {

constexpr int32_t kByRank = 1, kByPercentage = 2;

// Of all bosses.
int32_t LastRankedPlace() {
    int32_t last = 0;
    for (const auto& [id, row] : Game::RSC().secret_dungeon_event_rank->tDic) {
        if (row.rank_condition == kByRank) last = std::max(last, row.rank_max);
    }
    return last;
}

}  // namespace

std::vector<EventRankRewards::Bracket> EventRankRewards::BracketsOf(int32_t bossRscId) {
    std::vector<Bracket> brackets;
    const int32_t key = SecretBoss::RewardKey(bossRscId);
    for (const auto& [id, row] : Game::RSC().secret_dungeon_event_rank->tDic) {
        if (row.unit_list_id == key) brackets.push_back(&row);
    }
    return brackets;
}

EventRankRewards::Bracket EventRankRewards::BracketFor(int32_t bossRscId, int32_t rank, int32_t percentage) {
    const bool isRanked = rank >= 1 && rank <= LastRankedPlace();
    const int32_t condition = isRanked ? kByRank : kByPercentage, value = isRanked ? rank : percentage;
    for (const Bracket row : BracketsOf(bossRscId)) {
        if (row->rank_condition == condition && row->rank_min <= value && value <= row->rank_max) return row;
    }
    return nullptr;
}

EventRankRewards::Contents EventRankRewards::GetRewardList(int32_t bossRscId, RewardType type) {
    const GhRSC& tables = Game::RSC();
    const Bracket first = tables.secret_dungeon_event_rank->tDic.Find(SecretBoss::RewardKey(bossRscId) * 100 + 1);
    if (!first) return {};
    return tables.secret_dungeon_event_reward->GetRewardListByID(type == RewardType::Clear ? first->clear_reward_rsc_id
                                                                                           : first->fail_reward_rsc_id);
}

bool EventRankRewards::HoldsMyth(int32_t bossRscId) {
    const Unit* boss = UnitSys::GetRSC(bossRscId);
    return boss && boss->Purpose() == Unit::PurposeType::HERO_GOD;
}

}  // namespace gh
