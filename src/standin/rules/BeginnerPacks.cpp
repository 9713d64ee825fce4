// The rewards for a beginner's levels.

#include <algorithm>
#include <vector>

#include "data/schema/EventRows.h"
#include "standin/StandInReply.h"
#include "standin/rules/Gear.h"

namespace gh::StandIn {
namespace {

// Both rules below read this one list of pack ids: the first marks its packs as done by it, the
// second refuses what is in it.
struct BeginnerPacks {
    static constexpr std::string_view kName = "beginner packs";

    std::vector<int32_t> taken;

    void Fields(auto&& f) { f("taken", taken); }
    bool Has(int32_t id) const { return std::ranges::count(taken, id) > 0; }
};

const StandInReply listPacks("QFReqSupportBeginnerPackState", [](StandInExchange& exchange) {
    auto list = JSONObject::Array();
    for (const auto& [id, row] : exchange.tables.beginner_pack->dic) {
        const bool isTaken = exchange.player.Of<BeginnerPacks>().Has(id);
        list.Add(JSONObject::Object({{"beginner_pack_rsc_id", id}, {"beginner_pack_done", isTaken ? 1 : 0}}));
    }
    exchange.Answer("beginner_pack_progress", list);
});

const StandInReply takePack("QFReqSupportBeginnerPackAction", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const int32_t id = exchange.Number("pack_rsc_id", 1, INT32_MAX);
    const BeginnerPack* row = exchange.tables.beginner_pack->dic.Find(id);
    // An unknown pack and one above the player's level are refused alike, before anything is
    // changed.
    Require(row && row->level <= player.Level());
    Require(!player.Of<BeginnerPacks>().Has(id), Code::FAILURE_REWARD_ALREADY_REWARDED);
    // The pack is noted as taken before it is granted, and a second request for it ends at the
    // check above.
    player.Of<BeginnerPacks>().taken.push_back(id);
    player.Grant({GoodsType{row->reward1_type}, row->reward1_quantity, row->reward1_rsc_id});
    // Room is checked after the grant, so the reward itself is already among the player's things.
    RequireRoomFor(player, GoodsType{row->reward1_type});
    exchange.Answer("pack_rsc_id", id).AnswerGains("pack_reward_info").AnswerGoods();
});

}  // namespace
}  // namespace gh::StandIn
