#include "standin/rules/HeroBook.h"

#include <algorithm>

#include "data/schema/HeroRows.h"
#include "standin/StandInReply.h"

namespace gh::StandIn {
namespace {

void Enter(std::vector<int32_t>& book, int32_t kind) {
    if (std::ranges::count(book, kind) == 0) book.push_back(kind);
}

const StandInReply listCollected("QFReqUnitCollectionList", [](StandInExchange& exchange) {
    auto kinds = JSONObject::Array();
    for (const int32_t kind : CollectedHeroes(exchange.player)) kinds.Add(kind);
    exchange.Answer("unit_collection", kinds);
});

const StandInReply collect("QFReqUnitCollectionSetting", [](StandInExchange& exchange) {
    auto confirmed = JSONObject::Array();
    for (const int64_t id : exchange.Ids("unit_rsc_id")) {
        const Unit* row = exchange.tables.unit->dic.Find(static_cast<int32_t>(id));
        Require(row != nullptr, Code::FAILURE_NOT_EXIST_UNIT);
        Enter(exchange.player.Of<HeroBook>().collected, row->unit_rsc_id);
        confirmed.Add(row->unit_rsc_id);
    }
    exchange.Answer("unit_rsc_id", confirmed);
});

}  // namespace

const std::vector<int32_t>& CollectedHeroes(Player& player) {
    auto& collected = player.Of<HeroBook>().collected;
    for (const OwnedHero& hero : player.heroes) Enter(collected, hero.rsc_id);
    return collected;
}

}  // namespace gh::StandIn
