// The pets that lead the village.

#include <set>
#include <vector>

#include "data/schema/GeneralRows.h"
#include "standin/StandInReply.h"

namespace gh::StandIn {

namespace {

const StandInReply setLeaderPets("QFReqPetBossSetting", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    std::vector<int64_t> leaders = exchange.Ids("pet_id_list");
    std::erase(leaders, 0);
    Require(std::ssize(leaders) <= exchange.tables.general->pet_boss_count, Code::FAILURE_PET_BOSS_LIMIT_EXCESS);
    std::set<int64_t> seen;
    for (const int64_t id : leaders) {
        Require(player.pets.Find(id), Code::FAILURE_PET_NOT_YOURS);
        Require(seen.insert(id).second, Code::FAILURE_PET_BOSS_SETTING_DUPLICATED_PET_ID);
    }
    player.village_pets = leaders;
    exchange.Answer("pet_boss_list", IdListBlock("pet_id", leaders));
});

}  // namespace

}  // namespace gh::StandIn
