// The steps towards advanced heroes, and the souls that they take.

#include <algorithm>
#include <map>

#include "data/schema/GrowthRows.h"
#include "standin/rules/Growth.h"

namespace gh::StandIn {
namespace {
namespace advances {

struct Advances {
    static constexpr std::string_view kName = "advances";

    std::map<int32_t, int32_t> steps;  // Those that are done, by hero.

    void Fields(auto&& f) { f("steps", steps); }
};

const StandInReply listAdvances("QFReqUnitAdvancesState", [](StandInExchange& exchange) {
    auto list = JSONObject::Array();
    for (const auto& [hero, step] : exchange.player.Of<Advances>().steps)
        list.Add(JSONObject::Object({{"rsc_id", hero}, {"step", step}}));
    exchange.Answer("unit_advances_list", list).Answer("unit_advances_soul_list", SoulsBlock(exchange.player));
});

const StandInReply stepUp("QFReqUnitAdvancesStepUp", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const int32_t rscId = static_cast<int32_t>(exchange.Id("rsc_id"));
    const OwnedHero& material = player.heroes.At(exchange.Id("unit_id_material"));
    const auto& steps = exchange.tables.advances_condition->dic.At(rscId);
    int32_t& done = player.Of<Advances>().steps[rscId];
    const auto next = std::ranges::find(steps, done + 1, &AdvancesCondition::step);
    Require(next != steps.end(), Code::FAILURE_NOT_EXIST_UNIT_ADVANCES_CONDITION_INFO);

    player.Spend({GOLD, next->gold_amount});
    for (const AdvancesConditionInfo& condition : next->condition_list) {
        const GoodsType type{condition.condition_type};
        if (type == ADVANCES_SOUL)
            player.Spend({type, condition.condition_amount, condition.condition_rsc_id});
        else
            Require(material.rsc_id == condition.condition_rsc_id, Code::FAILURE_UNIT_ADVANCES_UNIT_IS_NOT_MATCHED);
    }
    ++done;
    exchange.Answer("unit_advances_data", JSONObject::Object({{"rsc_id", rscId}, {"step", done}}));
    exchange.Answer("delete_unit_id_list", std::vector{material.id});
    LostGear lost;
    UseUp(player, material.id, lost);
    if (done < std::ranges::max(steps, {}, &AdvancesCondition::step).step)
        exchange.Answer("unit_advances_new", false);
    else
        exchange.AnswerThing("unit_advances_new", player.heroes.At(player.Grant({UNIT_APPOINT, 1, rscId})));
    exchange.Answer("unit_advances_soul_list", SoulsBlock(player)).AnswerAll(lost.Block()).AnswerGoods();
});

// Any other kind can come of it.
const StandInReply exchangeSouls("QFReqUnitAdvancesExchangeSoul", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const int32_t given = static_cast<int32_t>(exchange.Id("rsc_id"));
    const AdvancesSoulExchange& row = exchange.tables.advances_soul_exchange->dic.At(given);
    player.Spend({ADVANCES_SOUL, row.advances_soul_amount, given});
    std::vector<int32_t> kinds;
    for (const auto& [kind, _] : exchange.tables.advances_soul->dic) {
        if (kind != given) kinds.push_back(kind);
    }
    const int32_t kind = kinds.at(player.Roll(static_cast<int32_t>(kinds.size())));
    const int32_t count = row.reward_amount_min + player.Roll(row.reward_amount_max - row.reward_amount_min + 1);
    player.Grant({ADVANCES_SOUL, count, kind});
    exchange.Answer("unit_advances_soul_result", JSONObject::Object({{"rsc_id", kind}, {"count", count}}));
    exchange.Answer("unit_advances_soul_list", SoulsBlock(player));
});

}  // namespace advances
}  // namespace
}  // namespace gh::StandIn
