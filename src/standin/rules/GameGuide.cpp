// The game guide: each of its pages pays once.

#include <algorithm>
#include <vector>

#include "data/schema/GeneralRows.h"
#include "standin/StandInReply.h"

namespace gh::StandIn {
namespace {

struct GameGuide {
    static constexpr std::string_view kName = "game guide";

    std::vector<int32_t> rewarded;  // The kinds of dungeons, from 1.

    void Fields(auto&& f) { f("rewarded", rewarded); }
};

void AnswerRewards(StandInExchange& exchange) {
    auto states = JSONObject::Object();
    for (const int32_t page : exchange.player.Of<GameGuide>().rewarded)
        states.AddField(std::to_string(page), JSONObject::Object({{"state_rewarded", 1}}));
    exchange.Answer("game_guide_reward_state_list", states);
}

const StandInReply tell("QFReqGameGuideRewardState", AnswerRewards);

const StandInReply reward("QFReqGameGuideReward", [](StandInExchange& exchange) {
    constexpr int32_t kLastKind = 30;
    Player& player = exchange.player;
    const int32_t page = exchange.Number("battle_type", 1, kLastKind);
    auto& rewarded = player.Of<GameGuide>().rewarded;
    Require(std::ranges::count(rewarded, page) == 0, Code::FAILURE_REWARD_ALREADY_REWARDED);
    rewarded.push_back(page);
    player.Grant({CRYSTAL, exchange.tables.general->game_guide_reward});
    AnswerRewards(exchange);
    exchange.AnswerGoods();
});

}  // namespace
}  // namespace gh::StandIn
