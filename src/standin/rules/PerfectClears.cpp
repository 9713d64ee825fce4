// The achievements for all stars of a difficulty. Each counts 1 once the player has them.

#include <algorithm>

#include "data/schema/DungeonRows.h"
#include "data/schema/QuestRows.h"
#include "features/stages/StarCount.h"
#include "features/stages/StoryPlace.h"
#include "standin/StandInReply.h"

namespace gh::StandIn {
namespace {

struct PerfectClears {
    static constexpr std::string_view kName = "perfect_clears";
    std::vector<int32_t> claimed;

    bool IsClaimed(int32_t id) const { return std::ranges::count(claimed, id) > 0; }
    void Fields(auto&& f) { f("claimed", claimed); }
};

// The first dungeon of the achievement's difficulty; no valid place for another kind of achievement.
StoryPlace StartOfPerfectClear(const Achievement& row) {
    constexpr auto kNormal = static_cast<int32_t>(Achievement::PURPOSE_TYPE::NORMAL_AREA_ALL_PERFECT_CLEAR);
    return {static_cast<DungeonDifficult>(row.type - kNormal), 1};
}

bool HasAllStarsFrom(const Player& player, StoryPlace place) {
    if (!place.IsValid()) return false;
    for (; place.IsValid(); ++place.number) {
        for (const Stage& stage : player.tables.dungeon->dic.At(place.Id()).list) {
            const auto stars = player.stars.find(stage.stage_id);
            if (stars == player.stars.end() || stars->second < StarCount::stageMaxStar) return false;
        }
    }
    return true;
}

const StandInReply listPerfectClears("QFReqAchievementState", [](StandInExchange& exchange) {
    auto progress = JSONObject::Array();
    for (const auto& [id, row] : exchange.tables.achievement->dic) {
        if (!StartOfPerfectClear(row).IsValid()) continue;
        progress.Add(
            JSONObject::Object({{"achievement_rsc_id", id},
                                {"action_count", HasAllStarsFrom(exchange.player, StartOfPerfectClear(row)) ? 1 : 0},
                                {"rewarded", exchange.player.Of<PerfectClears>().IsClaimed(id) ? 1 : 0},
                                {"lock_state", 0}}));
    }
    exchange.Answer("achievement_progress", progress);
});

const StandInReply claimPerfectClear("QFReqAchievementReward", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const int32_t id = exchange.Number("achievement_rsc_id", 1, INT32_MAX);
    const Achievement* row = exchange.tables.achievement->dic.Find(id);
    Require(row != nullptr, Code::FAILURE_NOT_EXIST_ACHIEVE_INFO);
    Require(HasAllStarsFrom(player, StartOfPerfectClear(*row)), Code::FAILURE_ACHIEVE_NOT_COMPLETED);
    Require(!player.Of<PerfectClears>().IsClaimed(id), Code::FAILURE_REWARD_ALREADY_REWARDED);
    player.Of<PerfectClears>().claimed.push_back(id);
    player.Grant({static_cast<GoodsType>(row->reward_type), row->reward_amount});

    auto claimed = JSONObject::Array();
    claimed.Add(JSONObject::Object({{"achievement_rsc_id", id}, {"rewarded", 1}}));
    exchange.Answer("achievement_now", claimed).AnswerGoods();
    exchange.Answer("achievement_reward", AchievementRewardBlock(player, player.TakeGains()));
});

}  // namespace
}  // namespace gh::StandIn
