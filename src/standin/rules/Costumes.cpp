// Wearing costumes.

#include "data/schema/CostumeRows.h"
#include "standin/StandInReply.h"

namespace gh::StandIn {

namespace {

// A costume is a look that the player owns, so twins may wear it at the same time.
const StandInReply wearCostume("QFReqCostumeWear", [](StandInExchange& exchange) {
    OwnedHero& hero = exchange.player.heroes.At(exchange.Id("unit_id"));
    const int64_t costumeId = exchange.Id("costume_id");
    if (costumeId != 0) {
        const CostumeInfo& row = exchange.tables.costume_info->dic.At(exchange.player.costumes.At(costumeId).rsc_id);
        Require(row.unit_rsc_id == hero.rsc_id, Code::FAILURE_COSTUME_INVALID_UNIT);
    }
    Require(hero.costume != costumeId, Code::FAILURE_COSTUME_ALREADY_WEAR);
    hero.costume = costumeId;
    exchange.AnswerThing("unit_info", hero);
});

}  // namespace

}  // namespace gh::StandIn
