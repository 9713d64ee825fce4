// The heroes who stand for the player: the representative, and those in the village.

#include <set>

#include "data/schema/GeneralRows.h"
#include "standin/StandInReply.h"

namespace gh::StandIn {
namespace {

constexpr int32_t kSetRepresentative = 1, kSetVillageHeroes = 2;

void AnswerVillageHeroes(StandInExchange& exchange) {
    exchange.Answer("unit_boss_list", IdListBlock("unit_id", exchange.player.village_heroes));
}

// The village takes only so many heroes, and one of each kind.
void PlaceInVillage(Player& player, const std::vector<int64_t>& heroIds) {
    Require(std::ssize(heroIds) <= player.tables.general->unit_boss_count, Code::FAILURE_UNIT_BOSS_LIMIT_EXCESS);
    std::set<int32_t> kinds;
    for (const int64_t id : heroIds)
        Require(kinds.insert(player.heroes.At(id).rsc_id).second,
                Code::FAILURE_UNIT_BOSS_SETTING_DUPLICATED_UNIT_RSC_ID);
    player.village_heroes = heroIds;
}

const StandInReply listVillageHeroes("QFReqUnitBossList", AnswerVillageHeroes);

const StandInReply setVillageHeroes("QFReqUnitBossSetting", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    if (exchange.Number("setting_type", kSetRepresentative, kSetVillageHeroes) == kSetRepresentative) {
        player.representative = player.heroes.At(exchange.Id("unit_id_representative")).id;
    } else {
        PlaceInVillage(player, exchange.Ids("unit_id_list_town_party"));
    }
    AnswerVillageHeroes(exchange);
});

}  // namespace
}  // namespace gh::StandIn
